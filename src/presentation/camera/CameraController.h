#pragma once

#include "presentation/camera/ICameraController.h"

namespace Olm_Core::EnvCore::CameraControl {

// Stands on the camera's object.
class CameraController : public platform::Behaviour, public ICameraController {
public:
    platform::Ref<platform::Camera> Camera() override;
    void SetCamera(platform::Ref<platform::Camera> newCamera) { camera = newCamera; }
    platform::Ref<platform::VirtualCamera> VirtualCamera() override;
    void SetVirtualCamera(platform::Ref<platform::VirtualCamera> newCamera);

    void SetFollowTarget(platform::Ref<platform::Transform> target) override;
    platform::Tween MoveCamera(platform::Vector3 worldPos) override;
    platform::Tween MoveCamera(platform::Vector3 targetPos, float time, platform::Ease ease) override;
    void SetCameraPosition(platform::Vector3 worldPos) override;

    void OnWake() override { FindVirtualCamera(); }

private:
    void FindVirtualCamera();
    void TakeActivated(platform::RigCamera& activated);

    float moveTime = 0.2f;  // seconds
    platform::Ref<platform::Camera> camera;
    platform::Ref<platform::VirtualCamera> virtualCamera;
    bool hasLookedForRig = false;
    platform::Tween cameraMoveTween;

    BOOST_DESCRIBE_CLASS(CameraController, (platform::Behaviour), (), (), (moveTime, camera))
};

}  // namespace Olm_Core::EnvCore::CameraControl

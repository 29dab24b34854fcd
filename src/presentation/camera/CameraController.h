#pragma once

#include "presentation/camera/ICameraController.h"

namespace Olm_Core::EnvCore::CameraControl {

// Stands on the camera's object.
class CameraController : public Behaviour, public ICameraController {
public:
    Ref<platform::Camera> Camera() override;
    void SetCamera(Ref<platform::Camera> newCamera) { camera = newCamera; }
    Ref<platform::VirtualCamera> VirtualCamera() override;
    void SetVirtualCamera(Ref<platform::VirtualCamera> newCamera);

    void SetFollowTarget(Ref<Transform> target) override;
    Tween MoveCamera(Vector3 worldPos) override;
    Tween MoveCamera(Vector3 targetPos, float time, Ease ease) override;
    void SetCameraPosition(Vector3 worldPos) override;

    void OnWake() override { FindVirtualCamera(); }

private:
    void FindVirtualCamera();
    void TakeActivated(RigCamera& activated);

    float moveTime = 0.2f;  // seconds
    Ref<platform::Camera> camera;
    Ref<platform::VirtualCamera> virtualCamera;
    bool hasLookedForRig = false;
    Tween cameraMoveTween;

    BOOST_DESCRIBE_CLASS(CameraController, (Behaviour), (), (), (moveTime, camera))
};

}  // namespace Olm_Core::EnvCore::CameraControl

#pragma once

#include "platform/drawing/Camera.h"
#include "platform/drawing/CameraRig.h"
#include "platform/motion/Tween.h"

namespace Olm_Core::EnvCore::CameraControl {

// Through which an activity reaches its camera.
class ICameraController {
public:
    virtual ~ICameraController() = default;

    virtual Ref<platform::Camera> Camera() = 0;
    virtual Ref<platform::VirtualCamera> VirtualCamera() = 0;  // the live one, or none

    // What the live virtual camera follows and looks at; without such a camera the call fails.
    virtual void SetFollowTarget(Ref<Transform> target) = 0;

    // Takes the place of the move before, which stops where it is.
    virtual Tween MoveCamera(Vector3 worldPos) = 0;
    virtual Tween MoveCamera(Vector3 targetPos, float time, Ease ease) = 0;

    // At once. A move under way goes on.
    virtual void SetCameraPosition(Vector3 worldPos) = 0;
};

}  // namespace Olm_Core::EnvCore::CameraControl

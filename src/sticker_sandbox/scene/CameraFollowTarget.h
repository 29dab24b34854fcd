#pragma once

#include "sticker_sandbox/camera/CameraController.h"
#include "sticker_sandbox/stickers/Sticker.h"

namespace Fenn::Sandbox {

// The view glides after the sticker below it, as long as a child drags that.
class CameraFollowTarget : public Behaviour {
public:
    void OnStart() override;

private:
    Service<Camera::CameraController> controller;
    float followTime = 2;  // seconds

    BOOST_DESCRIBE_CLASS(CameraFollowTarget, (Behaviour), (), (), (controller, followTime))
};

}  // namespace Fenn::Sandbox

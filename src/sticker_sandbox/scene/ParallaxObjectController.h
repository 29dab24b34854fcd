#pragma once

#include "platform/drawing/Camera.h"

namespace Fenn::Parallax {

// Drifts along with the camera and so looks far away: 1 stays where it is on the screen, 0 in the world.
class ParallaxObjectController : public Behaviour {
public:
    void OnWake() override;
    void OnLateUpdate() override;

private:
    Ref<Transform> targetCamera;  // none: the main one
    float parallaxAmount = 0;
    float previousCameraPosition = 0;

    BOOST_DESCRIBE_CLASS(ParallaxObjectController, (Behaviour), (), (), (targetCamera, parallaxAmount))
};

}  // namespace Fenn::Parallax

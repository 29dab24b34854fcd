#pragma once

#include "platform/motion/Tween.h"

namespace Fenn::Sandbox::Interactables::Varrow::Tindle {

// Turns on by some degrees, the whole way, from wherever it stands.
class RotateObject : public Behaviour {
public:
    void Rotate();

private:
    Vector3 rotationAxis = {0, 0, 1};
    float rotationAmount = 1;  // degrees
    float rotateTime = 0;      // seconds
    Ease rotateEase = Ease::Unset;
    Tween rotateTween;

    BOOST_DESCRIBE_CLASS(RotateObject, (Behaviour), (Rotate), (),
                         (rotationAxis, rotationAmount, rotateTime, rotateEase))
};

}  // namespace Fenn::Sandbox::Interactables::Varrow::Tindle

/*
 * Turns to the present z angle plus the amount: from 30 degrees, 90 more leads to 120. A call
 * midway counts from the angle reached.
 */
#include "sticker_sandbox/props/RotateObject.h"

PLATFORM_REGISTER(Fenn::Sandbox::Interactables::Varrow::Tindle::RotateObject)

namespace Fenn::Sandbox::Interactables::Varrow::Tindle {

void RotateObject::Rotate() {
    rotateTween.Kill();
    const float angle = Place().EulerAngles().z + rotationAmount;
    rotateTween =
        TurnTo(Place(), rotationAxis * angle, {.seconds = rotateTime, .ease = rotateEase}, Turning::Full);
}

}  // namespace Fenn::Sandbox::Interactables::Varrow::Tindle

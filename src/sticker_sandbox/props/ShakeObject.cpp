/*
 * Shakes an object around the local position it had at wake, and puts it back there when the shake
 * ends or is reset.
 */
#include "sticker_sandbox/props/ShakeObject.h"

PLATFORM_REGISTER(Fenn::Sandbox::Interactables::ShakeObject)

namespace Fenn::Sandbox::Interactables {

void ShakeObject::Shake() {
    // A shake cut short leaves the object off its place; without this, the next one would start
    // from there.
    ResetObject();
    shakeTween = ShakePosition(Place(),
                               {.strength = shakeStrength,
                                .vibrato = vibrato,
                                .randomness = randomness,
                                .isSnapping = snapping,
                                .isFading = fadeOut,
                                .isHarmonic = true},
                               {.seconds = shakeDuration, .onEnd = [this] { ResetObject(); }});
}

void ShakeObject::ResetObject() {
    shakeTween.Kill();
    Place().SetLocalPosition(originalPosition);
}

}  // namespace Fenn::Sandbox::Interactables

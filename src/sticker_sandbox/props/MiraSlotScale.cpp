/*
 * Runs an endless scale tween from activation on; deactivation kills it first, so that it can't
 * overwrite the original scale put back after it.
 */
#include "sticker_sandbox/props/MiraSlotScale.h"

PLATFORM_REGISTER(Fenn::Sandbox::Slots::MiraSlotScale)

namespace Fenn::Sandbox::Slots {

void MiraSlotScale::Activate() {
    if (scaleTween.IsRunning()) return;  // selected, and now dragged
    scaleTween = ScaleTo(Place(), {maxScale, maxScale, maxScale},
                         {.seconds = scaleTime, .ease = scaleEase, .rounds = endless, .backAndForth = true});
}

void MiraSlotScale::Deactivate() {
    scaleTween.Kill();
    Place().SetLocalScale(originalScale);
}

}  // namespace Fenn::Sandbox::Slots

/*
 * Swaps a sleeping landmark for its woken picture by two opposite fades of equal length, and puts
 * the sleeping one back when disabled.
 */
#include "activities/train_map/TrainPointOfInterest.h"

#include "platform/motion/Tween.h"

PLATFORM_REGISTER(Varrow::Tindle::Tracing::Train::TrainPointOfInterest)

namespace Varrow::Tindle::Tracing::Train {

void TrainPointOfInterest::RevealPointOfInterest() {
    particle->Play();
    FadeTo(*mainSprite, 1, {.seconds = fadeTime});
    FadeTo(*hiddenPointOfInterest, 0, {.seconds = fadeTime});
}

static void Show(SpriteRenderer& sprite, float alpha) {
    // The fade goes first, or it would carry on and overwrite the alpha set here.
    KillTweens(sprite);
    sprite.SetColour(sprite.GetColour().WithAlpha(alpha));
}

void TrainPointOfInterest::OnDisable() {
    Show(*mainSprite, 0);
    Show(*hiddenPointOfInterest, 1);
}

}  // namespace Varrow::Tindle::Tracing::Train

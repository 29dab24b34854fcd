/*
 * Uncovers a map piece by piece: the point the train has reached is compared with the sprite's own
 * index, and the cover fades once it is far enough. Enabling makes it opaque again.
 */
#include "activities/train_map/TracingPointFade.h"

#include "platform/motion/Tween.h"

PLATFORM_REGISTER(Varrow::Tindle::TracingPointFade)

namespace Varrow::Tindle {

void TracingPointFade::OnEnable() {
    if (const auto sprite = Object().Find<SpriteRenderer>())
        sprite->SetColour(sprite->GetColour().WithAlpha(1));
}

void TracingPointFade::OnStart() {
    _traceArea = Object().FindAbove<Tracing::Train::TraceArea>();
    if (_traceArea) Hear(_traceArea->OnPointReached(), &TracingPointFade::OnPointReached);
}

void TracingPointFade::OnDisable() {
    if (const auto sprite = Object().Find<SpriteRenderer>()) KillTweens(*sprite);
}

void TracingPointFade::OnPointReached(int index) {
    // The incoming index counts from 0, pointIndex from 1: with pointIndex 3, index 2 gives 3 >= 3
    // and fades.
    if (index + 1 >= pointIndex) Fade();
}

void TracingPointFade::Fade() {
    if (const auto sprite = Object().Find<SpriteRenderer>())
        FadeTo(*sprite, targetFade, {.seconds = duration});
}

}  // namespace Varrow::Tindle

/*
 * Drives the steam through two values of the sprite's own material: FogUp makes it visible, and a
 * tween of the level lets it come or go.
 */
#include "activities/mirror/FogMirror.h"

#include "platform/motion/Tween.h"

PLATFORM_REGISTER(Varrow::Tindle::Tracing::BathTime::FogMirror)

namespace Varrow::Tindle::Tracing::BathTime {

constexpr Property Level("_Level");
constexpr Property Alpha("_Alpha");
constexpr float steamAlpha = 0.85f;

// Not at its start: the first steam may rise before that.
void FogMirror::OnWake() {
    spriteRenderer->OwnMaterial().SetFloat(Level, 0);
    // Level 0 alone would be full steam; the alpha of 0 keeps the mirror clear until the first
    // FogUp.
    spriteRenderer->OwnMaterial().SetFloat(Alpha, 0);
}

Task<> FogMirror::FogUp(float duration) {
    // Starts from clear, so that raising the alpha does not show full steam at once.
    spriteRenderer->OwnMaterial().SetFloat(Level, 1);
    spriteRenderer->OwnMaterial().SetFloat(Alpha, steamAlpha);
    return UpdateFogLevel(1, 0, duration);
}

Task<> FogMirror::UpdateFogLevel(float start, float end, float duration) {
    const auto show = [this](float level) { spriteRenderer->OwnMaterial().SetFloat(Level, level); };
    return TweenValue(*this, start, end, show, {.seconds = duration}).Ended(Lifetime());
}

}  // namespace Varrow::Tindle::Tracing::BathTime

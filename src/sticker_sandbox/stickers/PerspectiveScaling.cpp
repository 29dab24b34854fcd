/*
 * Scales a sticker by the height of its collider's foot, from maxScaleIncrease times its own scale
 * at minHeight down to its own scale at maxHeight. FindNewScale works out the target, which
 * UpdateScale sets at once and LerpScale glides to.
 */
#include "sticker_sandbox/stickers/PerspectiveScaling.h"

#include "platform/base/Maths.h"

PLATFORM_REGISTER(Fenn::Sandbox::Stickers::Components::PerspectiveScaling)

namespace Fenn::Sandbox::Stickers::Components {

void PerspectiveScaling::SetBounds(float min, float max, Ref<Collider> collider) {
    minHeight = min;
    maxHeight = max;
    col = collider;
}

Vector3 PerspectiveScaling::CalculateScale() const {
    // On a floor from -4 to 0, a foot at -2 gives t = 0.5 and, with an increase of 1.25, a factor
    // of 1.125.
    const float t = InverseLerp(minHeight, maxHeight, col->Bounds().Min().y);
    return maxScale * Lerp(maxScaleIncrease, 1.0f, t);
}

Vector3 PerspectiveScaling::ClampScale(Vector3 scale) const {
    const auto clamp = [](float value, float low, float high) {
        return std::min(std::max(value, low), high);
    };
    // A mirrored sticker has its range mirrored, too: -1.25 to -1 instead of 1 to 1.25.
    return {maxScale.x > 0 ? clamp(scale.x, maxScale.x, maxScaleIncrease)
                           : clamp(scale.x, -maxScaleIncrease, -maxScale.x),
            clamp(scale.y, maxScale.y, maxScaleIncrease), scale.z};
}

std::optional<Vector3> PerspectiveScaling::FindNewScale() {
    if (scalingDisabled || !col) return {};
    const Vector3 now = Place().LocalScale();
    // Zero means not taken yet. Kept from then on, so that factors don't pile up.
    if (maxScale == Vector3()) maxScale = now;
    const Vector3 scale = CalculateScale();
    return scale == now ? std::nullopt : std::optional(ClampScale(scale));
}

void PerspectiveScaling::UpdateScale() {
    if (const auto scale = FindNewScale()) Place().SetLocalScale(*scale);
}

void PerspectiveScaling::LerpScale() {
    const auto scale = FindNewScale();
    if (!scale) return;
    rescale.Kill();
    rescale = ScaleTo(Place(), *scale, {.seconds = lerpScaleTime});
}

}  // namespace Fenn::Sandbox::Stickers::Components

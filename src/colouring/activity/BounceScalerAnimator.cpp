/*
 * Grows a transform by a fixed amount and brings it back to the size noted on waking. A running
 * tween is killed first, so that two never pull at the same scale.
 */
#include "colouring/activity/BounceScalerAnimator.h"

PLATFORM_REGISTER(Activities::Coloring::BounceScalerAnimator)

namespace Activities::Coloring {

void BounceScalerAnimator::OnWake() {
    if (_transform) _initialScale = _transform->LocalScale();
}

void BounceScalerAnimator::DoScale() {
    if (!_transform) return;
    _tweener.Kill();
    // Counted from the first size, not the present one: 1 with a _scale of 0.2 leads to 1.2,
    // however often it is called.
    _tweener = ScaleTo(*_transform, _initialScale + Vector3(_scale, _scale, _scale),
                       {.seconds = _animationDuration,
                        .ease = _easyType,
                        .elasticity = {.amplitude = _amplitude, .period = _period}});
}

void BounceScalerAnimator::Revert() {
    if (!_transform) return;
    _tweener.Kill();
    _tweener = ScaleTo(*_transform, _initialScale, {.seconds = 0.3f, .ease = Ease::InOutQuad});
}

}  // namespace Activities::Coloring

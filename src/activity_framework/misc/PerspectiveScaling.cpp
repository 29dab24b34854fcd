/*
 * Scales objects by their height in the scene or by the shape of the screen. The first class works
 * when enabled and when told to, not in each frame; the second works on waking or when called.
 */
#include "activity_framework/misc/PerspectiveScaling.h"

#include "platform/drawing/Screen.h"
#include "platform/motion/Tween.h"

namespace Olm_Core::Templates::Base::Misc {

void PerspectiveScaling::OnWake() {
    // Each update starts from this scale, so repeated updates do not add up.
    _initialScale = Place().LocalScale();
    // By default the factor is 1.25 at -3.5, 1 halfway at -1.5, and 0.75 at 0.5.
    _scaleCurve = Curve::EaseInOut(_minY, 1 + _scaleValue, _maxY, 1 - _scaleValue);
}

void PerspectiveScaling::OnEnable() {
    if (_updateOnEnable) UpdateScale(false);
}

void PerspectiveScaling::UpdateScale(bool animate) {
    const Vector3 scale = _initialScale * _scaleCurve.At(Place().LocalPosition().y);
    if (scale == Place().LocalScale()) return;
    if (animate)
        ScaleTo(Place(), scale, {.seconds = _lerpScaleTime});
    else
        Place().SetLocalScale(scale);
}

// Larger on screens that are high for their width.
class TransformAspectRatioScaler : public Behaviour {
    void OnWake() override { AdjustAspectRatio(); }

    void AdjustAspectRatio() {
        Place().SetLocalScale(Place().LocalScale() * (_aspectRatioMultiplyer / The<Screen>().Aspect()));
    }

    float _aspectRatioMultiplyer = 1;

    BOOST_DESCRIBE_CLASS(TransformAspectRatioScaler, (Behaviour), (), (),
                         (AdjustAspectRatio, _aspectRatioMultiplyer))
};

PLATFORM_REGISTER(PerspectiveScaling, TransformAspectRatioScaler)

}  // namespace Olm_Core::Templates::Base::Misc

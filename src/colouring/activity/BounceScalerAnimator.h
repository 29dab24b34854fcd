#pragma once

#include "platform/motion/Tween.h"

namespace Activities::Coloring {

// Lets what was chosen jump to a larger size, and go back when something else is.
class BounceScalerAnimator : public Behaviour {
public:
    void Init(Ref<Transform> transform) { _transform = std::move(transform); }
    void DoScale();
    void Revert();

    void OnWake() override;

private:
    Ref<Transform> _transform;
    float _animationDuration = 1.5f;  // seconds
    float _scale = 0.2f;              // what it grows by
    float _amplitude = 1.5f;
    float _period = 0.5f;
    Ease _easyType = Ease::OutElastic;

    Vector3 _initialScale = {1, 1, 1};
    Tween _tweener;

    BOOST_DESCRIBE_CLASS(BounceScalerAnimator, (Behaviour), (DoScale, Revert), (),
                         (_transform, _animationDuration, _scale, _amplitude, _period, _easyType))
};

}  // namespace Activities::Coloring

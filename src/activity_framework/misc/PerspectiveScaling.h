#pragma once

#include "platform/base/Maths.h"

namespace Olm_Core::Templates::Base::Misc {

class IPerspectiveScaling {
public:
    virtual ~IPerspectiveScaling() = default;
    virtual void UpdateScale(bool animate) = 0;
};

// Things that stand lower on the screen are nearer, and drawn larger.
class PerspectiveScaling : public Behaviour {
public:
    void UpdateScale(bool animate);  // to where it stands now

    void OnWake() override;
    void OnEnable() override;

private:
    float _scaleValue = 0.25f;    // more or less than its own scale
    float _lerpScaleTime = 0.1f;  // seconds
    float _minY = -3.5f;          // largest from here down
    float _maxY = 0.5f;           // smallest from here up
    bool _updateOnEnable = true;
    Curve _scaleCurve;
    Vector3 _initialScale;

    BOOST_DESCRIBE_CLASS(PerspectiveScaling, (Behaviour), (UpdateScale), (),
                         (_scaleValue, _lerpScaleTime, _minY, _maxY, _updateOnEnable))
};

}  // namespace Olm_Core::Templates::Base::Misc

#pragma once

#include "activity_framework/base/Brick.h"
#include "activity_framework/base/TargetSelector.h"

namespace Olm_Core::Templates::Base::Conditions {

// A yes-or-no question about the running activity. Some stay met once they are, until somebody resets them.
class Condition : public Brick {
public:
    virtual void Init() {}  // once, before it is first asked
    virtual void Reset() {}
    virtual bool IsMet() = 0;  // asked as often as every frame

private:
    BOOST_DESCRIBE_CLASS(Condition, (Brick), (Reset), (), ())
};

class ConditionWithTarget : public Condition {
protected:
    Ref<Transform> GetTarget() const { return Selectors::TargetOf(*this, _target); }

private:
    Ref<Transform> _target;  // none: its own object

    BOOST_DESCRIBE_CLASS(ConditionWithTarget, (Condition), (), (), (_target))
};

}  // namespace Olm_Core::Templates::Base::Conditions

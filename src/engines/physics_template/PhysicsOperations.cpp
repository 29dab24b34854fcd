/*
 * Lets activity data act on physics toys and ask about them. The operations look up their
 * component on the target each time they run and do nothing where there is none. The conditions
 * search until they have found their component, then keep that reference for later checks. Two of
 * them compare a state of the toy with a wanted value when asked, while the velocity condition
 * measures in its update and only reports the last result.
 */
#include "activity_framework/base/Condition.h"
#include "engines/physics_template/PhysicsItem.h"
#include "platform/physics/WheelJoint.h"

// What activities do with their toys, and what they ask about them.

namespace Olm_Core::Templates::Physics {

using Base::Conditions::Condition;
using Base::Conditions::ConditionWithTarget;
using Base::Operations::OperationWithTarget;
using Base::Selectors::TargetSelector;

class PhysicsItemLaunchOperation : public OperationWithTarget {
    void Do() override {
        if (const auto item = FindOnTarget<PhysicsItem>()) item->Launch();
    }

    BOOST_DESCRIBE_CLASS(PhysicsItemLaunchOperation, (OperationWithTarget), (), (), ())
};

class PhysicsItemDisableLaunchedStateOperation : public OperationWithTarget {
    void Do() override {
        if (const auto item = FindOnTarget<PhysicsItem>()) item->DisableLaunchedState();
    }

    BOOST_DESCRIBE_CLASS(PhysicsItemDisableLaunchedStateOperation, (OperationWithTarget), (), (), ())
};

class WheelMotorOperation : public OperationWithTarget {
    void Do() override {
        const auto wheel = FindOnTarget<WheelJoint>();
        if (!wheel) return;
        wheel->SetMotorSpeed(_speed);
        // The motor is on only for a speed other than 0, so 0 switches it off instead of holding
        // the wheel still with a motor at rest.
        wheel->SetMotorOn(_speed != 0);
    }

    float _speed = 0;  // degrees a second; negative ones roll to the right, 0 lets it run freely

    BOOST_DESCRIBE_CLASS(WheelMotorOperation, (OperationWithTarget), (), (), (_speed))
};

// The conditions look for their toy until there is one: it may still lie in a tray.

template <class T>
static Ref<T> FindOn(const Ref<Transform>& target) {
    return target ? target->Object().Find<T>() : Ref<T>();
}

class PhysicsItemLaunchedCondition : public Condition {
    bool IsMet() override {
        // Without a selector the condition looks on its own object.
        if (!_item) _item = FindOn<PhysicsItem>(_targetSelector ? _targetSelector->GetTarget() : &Place());
        // While there is no item the answer is false for either wanted value, so waiting for "not
        // launched" also waits for the toy to exist.
        return _item && _item->IsLaunched() == _isLaunched;
    }

    bool _isLaunched = true;
    Ref<TargetSelector> _targetSelector;
    Ref<PhysicsItem> _item;

    BOOST_DESCRIBE_CLASS(PhysicsItemLaunchedCondition, (Condition), (), (), (_isLaunched, _targetSelector))
};

class PhysicsItemIdleCondition : public ConditionWithTarget {
    bool IsMet() override {
        if (!_item) _item = FindOn<PhysicsItem>(GetTarget());
        return _item && _item->IsIdle() == _isIdle;
    }

    bool _isIdle = true;
    Ref<PhysicsItem> _item;

    BOOST_DESCRIBE_CLASS(PhysicsItemIdleCondition, (ConditionWithTarget), (), (), (_isIdle))
};

class PhysicsItemVelocityCondition : public ConditionWithTarget {
    void OnUpdate() override {
        if (!_rb) _rb = FindOn<Body>(GetTarget());
        _currentVelocity = _rb ? _rb->Velocity().Length() : 0;
        // A missing body has to be ruled out here: its velocity counts as 0 above, which would
        // otherwise meet an "at most" limit. Both comparisons include the limit itself.
        _isMet = _rb && (_isGreater ? _currentVelocity >= _velocityMagnitude
                                    : _currentVelocity <= _velocityMagnitude);
    }

    bool IsMet() override { return _isMet; }
    // Forgets the result but keeps the body, so the condition stays unmet until the next update
    // measures again.
    void Reset() override { _isMet = false; }

    float _velocityMagnitude = 0;  // units a second
    bool _isGreater = false;
    float _currentVelocity = 0;  // for whoever looks where it stands
    bool _isMet = false;
    Ref<Body> _rb;

    BOOST_DESCRIBE_CLASS(PhysicsItemVelocityCondition, (ConditionWithTarget), (), (),
                         (_velocityMagnitude, _isGreater, _currentVelocity))
};

PLATFORM_REGISTER(PhysicsItemLaunchOperation, PhysicsItemDisableLaunchedStateOperation, WheelMotorOperation,
                  PhysicsItemLaunchedCondition, PhysicsItemIdleCondition, PhysicsItemVelocityCondition)

}  // namespace Olm_Core::Templates::Physics

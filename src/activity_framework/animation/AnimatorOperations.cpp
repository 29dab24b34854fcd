/*
 * Steps of an activity that change an animator's parameters or replace its clips. One family holds
 * a reference to its animator and a parameter, and leaves the kind of value to a subclass; the
 * other looks for the component on a target when it runs. Either way, a missing component makes
 * the step do nothing.
 */
#include "activity_framework/animation/AnimatorHandler.h"
#include "activity_framework/base/Operation.h"
#include "platform/motion/AnimatorWord.h"

namespace Olm_Core::Templates::Base {

namespace Operations::Animator {

// Do checks the animator and then calls Set, so a subclass supplies only the one call that suits
// its parameter's type. platform::Animator is written in full because the enclosing namespace is
// called Animator too.
class BaseAnimatorParametersOperation : public Operation {
protected:
    virtual void Set(platform::Animator& animator, AnimatorId parameter) = 0;

private:
    void Do() override {
        if (_animator) Set(*_animator, _parameter);
    }

    AnimatorWord _parameter;
    Ref<platform::Animator> _animator;

    // Boost.Describe sees only what is listed: a new field must be added here to be visible to
    // code that works from the description.
    BOOST_DESCRIBE_CLASS(BaseAnimatorParametersOperation, (Operation), (), (), (_parameter, _animator))
};

class SetBoolAnimatorParameterOperation : public BaseAnimatorParametersOperation {
    void Set(platform::Animator& animator, AnimatorId parameter) override {
        animator.SetBool(parameter, _parameterValue);
    }

    // Left as it is, the step switches the parameter off.
    bool _parameterValue = false;

    BOOST_DESCRIBE_CLASS(SetBoolAnimatorParameterOperation, (BaseAnimatorParametersOperation), (), (),
                         (_parameterValue))
};

class SetFloatAnimatorParameterOperation : public BaseAnimatorParametersOperation {
    void Set(platform::Animator& animator, AnimatorId parameter) override {
        animator.SetFloat(parameter, _parameterValue);
    }

    float _parameterValue = 0;

    BOOST_DESCRIBE_CLASS(SetFloatAnimatorParameterOperation, (BaseAnimatorParametersOperation), (), (),
                         (_parameterValue))
};

class SetIntAnimatorParameterOperation : public BaseAnimatorParametersOperation {
    void Set(platform::Animator& animator, AnimatorId parameter) override {
        animator.SetInt(parameter, _parameterValue);
    }

    int32_t _parameterValue = 0;

    BOOST_DESCRIBE_CLASS(SetIntAnimatorParameterOperation, (BaseAnimatorParametersOperation), (), (),
                         (_parameterValue))
};

class SetRandomIntAnimatorParameterOperation : public BaseAnimatorParametersOperation {
    void Set(platform::Animator& animator, AnimatorId parameter) override {
        // The upper bound is left out: 1 and 4 give 1, 2 or 3. Drawn anew on each run.
        animator.SetInt(parameter, The<Random>().Whole(_minInclusiveValue, _maxExclusiveValue));
    }

    int32_t _minInclusiveValue = 0;
    int32_t _maxExclusiveValue = 0;

    BOOST_DESCRIBE_CLASS(SetRandomIntAnimatorParameterOperation, (BaseAnimatorParametersOperation), (), (),
                         (_minInclusiveValue, _maxExclusiveValue))
};

// A trigger carries no value, so there are no fields beyond those of the base.
class SetTriggerAnimatorParameterOperation : public BaseAnimatorParametersOperation {
    void Set(platform::Animator& animator, AnimatorId parameter) override { animator.SetTrigger(parameter); }

    BOOST_DESCRIBE_CLASS(SetTriggerAnimatorParameterOperation, (BaseAnimatorParametersOperation), (), (), ())
};

class ResetTriggerAnimatorParameterOperation : public BaseAnimatorParametersOperation {
    void Set(platform::Animator& animator, AnimatorId parameter) override {
        animator.ResetTrigger(parameter);
    }

    BOOST_DESCRIBE_CLASS(ResetTriggerAnimatorParameterOperation, (BaseAnimatorParametersOperation), (), (),
                         ())
};

// Unlike SetBoolAnimatorParameterOperation, looks for its animator at each run, so the target
// decides which one is changed.
class SetAnimatorBoolOperation : public OperationWithTarget {
    void Do() override {
        if (const auto animator = FindOnTarget<platform::Animator>()) animator->SetBool(_name, _value);
    }

    AnimatorWord _name;
    bool _value = false;

    BOOST_DESCRIBE_CLASS(SetAnimatorBoolOperation, (OperationWithTarget), (), (), (_name, _value))
};

class OverrideAnimationOperation : public OperationWithTarget {
    void Do() override {
        // Needs an AnimatorHandler on the target; an animator alone is not enough. The shared
        // pointer is copied, so the step keeps its clip and can run again.
        if (const auto handler = FindOnTarget<Misc::AnimatorHandler>())
            handler->OverrideClip(_key, _animationClip);
    }

    std::string _key;  // the name of the controller's own clip
    std::shared_ptr<AnimationClip> _animationClip;

    BOOST_DESCRIBE_CLASS(OverrideAnimationOperation, (OperationWithTarget), (), (), (_key, _animationClip))
};

PLATFORM_REGISTER(SetBoolAnimatorParameterOperation, SetFloatAnimatorParameterOperation,
                  SetIntAnimatorParameterOperation, SetRandomIntAnimatorParameterOperation,
                  SetTriggerAnimatorParameterOperation, ResetTriggerAnimatorParameterOperation,
                  SetAnimatorBoolOperation, OverrideAnimationOperation)

}  // namespace Operations::Animator

// The handler is defined in a header alone, so its registration sits here, outside the namespace
// of the operations.
PLATFORM_REGISTER(Misc::AnimatorHandler)

}  // namespace Olm_Core::Templates::Base

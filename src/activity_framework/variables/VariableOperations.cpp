/*
 * Lets authors change variables through operations. The ones for numbers and bools hold a direct
 * reference to their variable and pass a fixed setting to it, so the arithmetic stays in the
 * variable classes. The one for transforms finds its variable by name through a selector and
 * writes its own target into it.
 */
#include "activity_framework/variables/Variables.h"

namespace Olm_Core::Templates::Base::Variables::Operations {

using Base::Operations::Operation;
using Base::Operations::OperationWithTarget;

class AddIntVariableOperation : public Operation {
    // The variable must be assigned, as it is used without a test; the same goes for the other
    // operations here that hold one directly. A negative value lowers the variable, and a sum
    // beyond the range of int32_t wraps.
    void Do() override { _intVariable->AddValue(_value); }

    Ref<IntVariable> _intVariable;
    int32_t _value = 0;

    BOOST_DESCRIBE_CLASS(AddIntVariableOperation, (Operation), (), (), (_intVariable, _value))
};

class SubtractIntVariableOperation : public Operation {
    // A negative value raises the variable: subtracting -3 from 4 gives 7.
    void Do() override { _intVariable->SubtractValue(_value); }

    Ref<IntVariable> _intVariable;
    int32_t _value = 0;

    BOOST_DESCRIBE_CLASS(SubtractIntVariableOperation, (Operation), (), (), (_intVariable, _value))
};

class IncreaseIntVariableOperation : public Operation {
    // Steps by exactly one, and from 2147483647 goes to -2147483648.
    void Do() override { _intVariable->Increase(); }

    Ref<IntVariable> _intVariable;

    BOOST_DESCRIBE_CLASS(IncreaseIntVariableOperation, (Operation), (), (), (_intVariable))
};

class DecreaseIntVariableOperation : public Operation {
    void Do() override { _intVariable->Decrease(); }

    Ref<IntVariable> _intVariable;

    BOOST_DESCRIBE_CLASS(DecreaseIntVariableOperation, (Operation), (), (), (_intVariable))
};

class AddFloatVariableOperation : public Operation {
    void Do() override { _variable->AddValue(_value); }

    Ref<FloatVariable> _variable;
    float _value = 0;

    BOOST_DESCRIBE_CLASS(AddFloatVariableOperation, (Operation), (), (), (_variable, _value))
};

class SubtractFloatVariableOperation : public Operation {
    void Do() override { _variable->SubtractValue(_value); }

    Ref<FloatVariable> _variable;
    float _value = 0;

    BOOST_DESCRIBE_CLASS(SubtractFloatVariableOperation, (Operation), (), (), (_variable, _value))
};

class SetBoolVariableOperation : public Operation {
    // Writes the configured value and does not toggle, so repeated runs leave the same state.
    void Do() override { _boolVariable->SetValue(_value); }

    Ref<BoolVariable> _boolVariable;
    bool _value = false;

    BOOST_DESCRIBE_CLASS(SetBoolVariableOperation, (Operation), (), (), (_boolVariable, _value))
};

// Writes down its target, also when that is none.
class SetTransformVariableOperation : public OperationWithTarget {
    // Overrides Do and not DoOn, because DoOn takes a reference to a transform and could not be
    // told that there is none.
    void Do() override {
        // Looked up at each run, so a variable that has been added or replaced under that name is
        // found.
        const Ref<IVariable> variable = _selector->GetTarget();
        const Ref<Transform> target = GetTarget();
        // A missing target is passed as an empty std::any, not as one that holds a null reference.
        // If the selector finds no variable, nothing is written.
        if (variable) variable->SetAny(target ? std::any(target) : std::any());
    }

    Ref<VariableSelector> _selector;

    BOOST_DESCRIBE_CLASS(SetTransformVariableOperation, (OperationWithTarget), (), (), (_selector))
};

PLATFORM_REGISTER(AddIntVariableOperation, SubtractIntVariableOperation, IncreaseIntVariableOperation,
                  DecreaseIntVariableOperation, AddFloatVariableOperation, SubtractFloatVariableOperation,
                  SetBoolVariableOperation, SetTransformVariableOperation)

}  // namespace Olm_Core::Templates::Base::Variables::Operations

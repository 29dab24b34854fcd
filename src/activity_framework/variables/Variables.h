/*
 * Gives the general variable its concrete value types, and adds arithmetic to the two kinds of
 * numbers. Changes to a number go through SetValue, like a direct write, and the callers get back
 * what the variable then holds. VariableSelector lets other parts refer to a variable by name
 * instead of by reference.
 */
#pragma once

#include "activity_framework/base/Operation.h"
#include "activity_framework/base/Variable.h"
#include "activity_framework/base/VariablesContainer.h"

namespace Olm_Core::Templates::Base::Variables {

class BoolVariable : public Variable<bool> {
    BOOST_DESCRIBE_CLASS(BoolVariable, (Variable<bool>), (), (), ())
};

// Counts on from its highest value at its lowest one.
class IntVariable : public Variable<int32_t> {
public:
    int32_t Increase() { return AddValue(1); }
    int32_t Decrease() { return SubtractValue(1); }
    // Goes through unsigned numbers because signed overflow is undefined while unsigned wraps.
    // Negative values still work: 5 plus -3 becomes 5 plus 4294967293, which wraps to 2.
    int32_t AddValue(int32_t value) { return Become(uint32_t(GetValue()) + uint32_t(value)); }
    int32_t SubtractValue(int32_t value) { return Become(uint32_t(GetValue()) - uint32_t(value)); }

private:
    int32_t Become(uint32_t bits) {
        // Bits above the signed range turn negative again: 4294967295 is stored as -1.
        SetValue(int32_t(bits));
        // Read back after the write, so the answer is what the variable holds and not just what
        // was asked for.
        return GetValue();
    }

    BOOST_DESCRIBE_CLASS(IntVariable, (Variable<int32_t>), (Increase, Decrease, AddValue, SubtractValue), (),
                         ())
};

class FloatVariable : public Variable<float> {
public:
    float AddValue(float value) {
        SetValue(GetValue() + value);
        return GetValue();
    }
    // Negating a float is exact, so this gives the same result as a plain subtraction.
    float SubtractValue(float value) { return AddValue(-value); }

private:
    BOOST_DESCRIBE_CLASS(FloatVariable, (Variable<float>), (AddValue, SubtractValue), (), ())
};

class Vector3Variable : public Variable<Vector3> {
    BOOST_DESCRIBE_CLASS(Vector3Variable, (Variable<Vector3>), (), (), ())
};

class StringVariable : public Variable<std::string> {
    BOOST_DESCRIBE_CLASS(StringVariable, (Variable<std::string>), (), (), ())
};

class TransformVariable : public Variable<Ref<Transform>> {
    BOOST_DESCRIBE_CLASS(TransformVariable, (Variable<Ref<Transform>>), (), (), ())
};

class OperationVariable : public Variable<Ref<Base::Operations::Operation>> {
    BOOST_DESCRIBE_CLASS(OperationVariable, (Variable<Ref<Base::Operations::Operation>>), (), (), ())
};

// Names a variable for others.
class VariableSelector : public Behaviour {
public:
    Ref<IVariable> GetTarget() const {
        // Resolves the name at each call and keeps no result. Callers should be ready for null, as
        // SetTransformVariableOperation is.
        return LocalOrGlobal(_variablesContainer, _globalVariables)->GetVariable(_variableName);
    }

private:
    VariableName _variableName;
    Ref<VariablesContainer> _variablesContainer;  // none: the activity's
    OptionalService<VariablesContainer> _globalVariables;

    BOOST_DESCRIBE_CLASS(VariableSelector, (Behaviour), (), (),
                         (_variableName, _variablesContainer, _globalVariables))
};

}  // namespace Olm_Core::Templates::Base::Variables

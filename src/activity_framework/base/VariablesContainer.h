#pragma once

#include "activity_framework/base/Variable.h"
#include "platform/loading/NameCheck.h"

namespace Olm_Core::Templates::Base::Variables {

// Knows the variables on and below its object that were active when it woke, by their names.
class VariablesContainer : public Behaviour {
public:
    void AddVariable(const Ref<IVariable>& variable);  // the first of a name stays

    Ref<IVariable> TryGetVariable(std::string_view variableName) const;
    Ref<IVariable> GetVariable(std::string_view variableName) const;  // a missing one is logged
    std::any GetVariableValue(std::string_view variableName) const;

    void OnWake() override;

private:
    std::map<std::string, Ref<IVariable>, std::less<>> _variablesDictionary;

    BOOST_DESCRIBE_CLASS(VariablesContainer, (Behaviour), (), (), ())
};

// Names a shared variable in data.
struct VariableName : Word {
    static constexpr const char* kind = "variable";
};

// The one that a component names, else that of the whole activity.
inline const Ref<VariablesContainer>& LocalOrGlobal(const Ref<VariablesContainer>& local,
                                                    const Ref<VariablesContainer>& global) {
    return local ? local : global;
}

}  // namespace Olm_Core::Templates::Base::Variables

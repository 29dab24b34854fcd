/*
 * Gathers variables into a map by name and answers lookups from it. The getters build on each
 * other: TryGetVariable only searches, GetVariable also logs a miss, and GetVariableValue goes on
 * to the value.
 */
#include "activity_framework/base/VariablesContainer.h"

namespace Olm_Core::Templates::Base::Variables {

void VariablesContainer::OnWake() {
    // The search is made once, on waking; a variable that comes later needs its own call of
    // AddVariable.
    for (const auto& variable : Object().FindAllBelow<IVariable>()) AddVariable(variable);
}

void VariablesContainer::AddVariable(const Ref<IVariable>& variable) {
    // try_emplace leaves an existing entry as it is, so of two variables with one name the first
    // answers lookups and the second is only logged.
    if (!_variablesDictionary.try_emplace(variable->Name(), variable).second)
        Log::Error("Variable Name Already exists: " + variable->Name());
}

Ref<IVariable> VariablesContainer::TryGetVariable(std::string_view variableName) const {
    // The map's std::less<> lets it search by a string_view without building a string.
    const auto found = _variablesDictionary.find(variableName);
    return found == _variablesDictionary.end() ? nullptr : found->second;
}

Ref<IVariable> VariablesContainer::GetVariable(std::string_view variableName) const {
    const Ref<IVariable> variable = TryGetVariable(variableName);
    if (!variable) Log::Error(fmt::format("Variable doesn't exist: {}", variableName));
    return variable;
}

std::any VariablesContainer::GetVariableValue(std::string_view variableName) const {
    const Ref<IVariable> variable = GetVariable(variableName);
    // Empty both for a missing variable and for one that holds a reference to nothing; only the
    // log tells them apart.
    return variable ? variable->GetAny() : std::any();
}

// Makes one container that of the whole activity.
class ActivityGlobalVariablesInstaller : public Installer {
public:
    void InstallBindings(Container& container) override {
        container.Bind<VariablesContainer>().Instance(_variablesContainer);
    }

private:
    Ref<VariablesContainer> _variablesContainer;

    BOOST_DESCRIBE_CLASS(ActivityGlobalVariablesInstaller, (Installer), (), (), (_variablesContainer))
};

PLATFORM_REGISTER(VariablesContainer, ActivityGlobalVariablesInstaller)

}  // namespace Olm_Core::Templates::Base::Variables

#pragma once

#include "activity_framework/base/Operation.h"

namespace Olm_Core::Templates::Base::Operations::OperationStateMachines {

// A mood or mode, and what is played when it comes and goes. Both play on whatever becomes of the caller.
class OperationsState : public Behaviour {
public:
    const std::string& StateName() const { return _stateName; }
    Task<> Enter() { return SafeExecute(_enterStateOperations, Lifetime()); }
    Task<> Exit() { return SafeExecute(_exitStateOperations, Lifetime()); }

private:
    std::string _stateName;
    Ref<Operation> _enterStateOperations;
    Ref<Operation> _exitStateOperations;

    BOOST_DESCRIBE_CLASS(OperationsState, (Behaviour), (), (),
                         (_stateName, _enterStateOperations, _exitStateOperations))
};

// Is in none of its states until somebody switches it.
class OperationStateMachine : public Behaviour {
public:
    const Ref<OperationsState>& CurrentState() const { return _currentState; }

    // Ends when the new state has been entered. Another switch may come in between: it leaves what this one
    // has entered.
    Task<> SwitchState(std::string stateName);

private:
    std::vector<Ref<OperationsState>> _states;  // the first of a name counts
    std::string _currentStateName;              // for whoever looks on
    Ref<OperationsState> _currentState;

    BOOST_DESCRIBE_CLASS(OperationStateMachine, (Behaviour), (SwitchState), (), (_states, _currentStateName))
};

}  // namespace Olm_Core::Templates::Base::Operations::OperationStateMachines

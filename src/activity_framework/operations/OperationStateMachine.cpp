/*
 * Switches a machine between named states, playing the exit operations of the old state before the
 * enter operations of the new. SwitchState does the work, and both operations here reach it with a
 * name: one with a fixed name, the other with the next of its own list. The condition only reads
 * the machine's current state.
 */
#include "activity_framework/operations/OperationStateMachine.h"

#include "activity_framework/base/Condition.h"

namespace Olm_Core::Templates::Base::Operations::OperationStateMachines {

Task<> OperationStateMachine::SwitchState(std::string stateName) {
    const auto next = std::ranges::find_if(
        _states, [&](const Ref<OperationsState>& state) { return state->StateName() == stateName; });
    // An unknown name leaves the machine in the state it had, with no exit played.
    if (next == _states.end()) {
        Log::Error("State Machine doesn't contains state " + stateName);
        co_return;
    }
    // Switching to the state it is in already plays neither exit nor enter.
    if (_currentState == *next) co_return;
    if (_currentState) co_await _currentState->Exit();
    // Set between exit and enter: while the exit plays, CurrentState still gives the old state,
    // and a switch during the enter already leaves the new one. The iterator is read after a wait,
    // so _states must not change meanwhile.
    _currentState = *next;
    _currentStateName = stateName;
    co_await _currentState->Enter();
}

class SwitchStateOperation : public OperationWithTarget {
    Task<> Execute(CancellationToken) override {
        const auto machine = FindOnTarget<OperationStateMachine>();
        return machine ? machine->SwitchState(_newStateName) : Task<>();
    }

    std::string _newStateName;

    BOOST_DESCRIBE_CLASS(SwitchStateOperation, (OperationWithTarget), (), (), (_newStateName))
};

// Goes round a list of states, from the second one on: in the first the machine is taken to be already.
class CircleSwitchStatesOperation : public Operation {
    Task<> Execute(CancellationToken) override {
        // Counts its own steps and doesn't ask the machine where it is. With three states the runs
        // choose 1, 2, 0, 1, and the index moves on even when no machine is set.
        if (++_currentStateIndex >= _states.size()) _currentStateIndex = 0;
        if (!_operationStateMachine) return {};
        return _operationStateMachine->SwitchState(_states.at(_currentStateIndex)->StateName());
    }

    Ref<OperationStateMachine> _operationStateMachine;
    std::vector<Ref<OperationsState>> _states;
    size_t _currentStateIndex = 0;

    BOOST_DESCRIBE_CLASS(CircleSwitchStatesOperation, (Operation), (), (), (_operationStateMachine, _states))
};

class MatchCurrentStateCondition : public Conditions::Condition {
    bool IsMet() override {
        const Ref<Transform> target = _stateMachineTarget ? _stateMachineTarget->GetTarget() : nullptr;
        const auto machine =
            target ? target->Object().Find<OperationStateMachine>() : Ref<OperationStateMachine>();
        // A missing selector, target, machine or current state counts as not met.
        return machine && machine->CurrentState() && machine->CurrentState()->StateName() == _stateName;
    }

    Ref<Selectors::TargetSelector> _stateMachineTarget;
    std::string _stateName;

    BOOST_DESCRIBE_CLASS(MatchCurrentStateCondition, (Conditions::Condition), (), (),
                         (_stateMachineTarget, _stateName))
};

PLATFORM_REGISTER(OperationsState, OperationStateMachine, SwitchStateOperation, CircleSwitchStatesOperation,
                  MatchCurrentStateCondition)

}  // namespace Olm_Core::Templates::Base::Operations::OperationStateMachines

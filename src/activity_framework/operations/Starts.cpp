/*
 * Holds the operations that do one small thing at once or set another operation going. Those that
 * start another differ in whether the caller waits: InstantOperation and ExecuteOperationOperation
 * hand back an empty task, while ExecuteVariableOperation hands back the task of what it found, so
 * a sequence stands still until that ends.
 */
#include "activity_framework/base/Operation.h"
#include "activity_framework/base/VariablesContainer.h"

namespace Olm_Core::Templates::Base::Operations {

using Variables::VariablesContainer;

class EmptyOperation : public Operation {
    BOOST_DESCRIBE_CLASS(EmptyOperation, (Operation), (), (), ())
};

class DebugLogOperation : public Operation {
    void Do() override { Log::Info(message); }

    std::string message = "log";

    BOOST_DESCRIBE_CLASS(DebugLogOperation, (Operation), (), (), (message))
};

// Calls whatever the data names.
class EventInvokerOperation : public Operation {
    void Do() override { _sceneEvent.Raise(); }

    SceneEvent<> _sceneEvent;

    BOOST_DESCRIBE_CLASS(EventInvokerOperation, (Operation), (), (), (_sceneEvent))
};

// Starts an operation and waits for nothing. Only what fails at once is logged.
class InstantOperation : public Operation {
    Task<> Execute(CancellationToken ct) override {
        if (!_operation) Log::Error(NameOf(this) + " has no operation to start");
        // The task is looked at just once, right after the start. An operation that fails before
        // its first wait has its error here already; one that fails a second later isn't seen by
        // this check.
        const Task<> started = SafeExecute(_operation, std::move(ct));
        // Both tests are needed: an error under a status other than Failed is passed over.
        if (const auto error = started.Error(); error && started.Status() == TaskStatus::Failed)
            Log::Exception(*Caught(error), NameOf(this));
        return {};
    }

    Ref<Operation> _operation;

    BOOST_DESCRIBE_CLASS(InstantOperation, (Operation), (), (), (_operation))
};

// Starts the first operation of its target, and hears nothing more of it.
class ExecuteOperationOperation : public OperationWithTarget {
    Task<> Execute(CancellationToken ct) override {
        const auto operation = FindOnTarget<Operation>();
        // An operation is itself a component, so the search on the target can come upon this very
        // one. Starting it would lead back here without end.
        if (operation == this)
            Log::Error(NameOf(this) + " would start itself");
        else
            Ignore(SafeExecute(operation, std::move(ct)));
        return {};
    }

    BOOST_DESCRIBE_CLASS(ExecuteOperationOperation, (OperationWithTarget), (), (), ())
};

class ExecuteVariableOperation : public Operation {
    Task<> Execute(CancellationToken ct) override {
        const auto variable =
            LocalOrGlobal(_variablesContainer, _globalVariablesContainer)->TryGetVariable(_variableName);
        const std::any value = variable ? variable->GetAny() : std::any();
        // The pointer form of any_cast gives null instead of throwing, both for an empty value and
        // for another type. The type must match exactly: a variable that holds a Ref to a derived
        // operation isn't taken for a Ref<Operation>.
        if (const auto* const operation = std::any_cast<Ref<Operation>>(&value))
            return (*operation)->Execute(std::move(ct));
        // A variable that is there but holds, say, a number gets the first text, a missing one the
        // second.
        Log::Error(variable ? "Fail to cast variable to Operation"
                            : "Variable doesn't exists in the container");
        return {};
    }

    Variables::VariableName _variableName;
    Ref<VariablesContainer> _variablesContainer;  // none: the activity's
    OptionalService<VariablesContainer> _globalVariablesContainer;

    BOOST_DESCRIBE_CLASS(ExecuteVariableOperation, (Operation), (), (),
                         (_variableName, _variablesContainer, _globalVariablesContainer))
};

PLATFORM_REGISTER(EmptyOperation, DebugLogOperation, EventInvokerOperation, InstantOperation,
                  ExecuteOperationOperation, ExecuteVariableOperation)

}  // namespace Olm_Core::Templates::Base::Operations

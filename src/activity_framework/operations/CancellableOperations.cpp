/*
 * Lets one operation stop another that is playing, and a condition tell whether it still plays.
 * Each run has a cancellation source of its own, whose presence marks the run as going on.
 */
#include "activity_framework/base/Condition.h"
#include "activity_framework/base/Operation.h"

namespace Olm_Core::Templates::Base::Operations::CancellableOperations {

// Plays an operation that others may stop early; that is no failure.
class CancellableOperation : public Operation {
public:
    bool IsRunning() const { return bool(_cancellationTokenSource); }

    void Cancel() {
        // The local copy keeps the source alive if the run ends, and clears the field, during the
        // call. With no run, nothing happens.
        if (const auto source = _cancellationTokenSource) source->Cancel();
    }

    Task<> Execute(CancellationToken ct) override {
        // Linked to the caller's token, so the run stops when either is cancelled.
        const auto source = std::make_shared<CancellationSource>(std::initializer_list{ct});
        _cancellationTokenSource = source;
        const Task<> run = SafeExecute(_operation, source->Token());
        co_await WhenEnded(run);
        // A second run may have begun meanwhile and put its own source here; the first must not
        // clear that one.
        if (_cancellationTokenSource == source) _cancellationTokenSource = nullptr;
        // Awaiting the failed task again passes its error on to the caller. A cancelled run gets
        // no such await, and ends like a finished one.
        if (run.Status() == TaskStatus::Failed) co_await run;
    }

private:
    Ref<Operation> _operation;
    std::shared_ptr<CancellationSource> _cancellationTokenSource;  // of the latest run, while it lasts

    BOOST_DESCRIBE_CLASS(CancellableOperation, (Operation), (Cancel), (), (_operation))
};

class CancelOperation : public Operation {
    void Do() override {
        if (_operation) _operation->Cancel();
    }

    Ref<CancellableOperation> _operation;

    BOOST_DESCRIBE_CLASS(CancelOperation, (Operation), (), (), (_operation))
};

class IsCancellationOperationInProgressCondition : public Conditions::Condition {
    bool IsMet() override { return _cancellableOperation && _cancellableOperation->IsRunning(); }

    Ref<CancellableOperation> _cancellableOperation;

    BOOST_DESCRIBE_CLASS(IsCancellationOperationInProgressCondition, (Conditions::Condition), (), (),
                         (_cancellableOperation))
};

PLATFORM_REGISTER(CancellableOperation, CancelOperation, IsCancellationOperationInProgressCondition)

}  // namespace Olm_Core::Templates::Base::Operations::CancellableOperations

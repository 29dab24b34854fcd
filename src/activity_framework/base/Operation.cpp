/*
 * Plays operations so that a failure arrives in one way, as that of a task: SafeExecute turns a
 * throw into a failed task, RunToEnd awaits it and logs, and both Starts build on the two.
 */
#include "activity_framework/base/Operation.h"

namespace Olm_Core::Templates::Base::Operations {

Task<> SafeExecute(const Ref<Operation>& operation, CancellationToken ct) {
    try {
        return operation ? operation->Execute(std::move(ct)) : Task<>();
    } catch (...) {
        // Execute may throw before it returns a task, as the default one runs Do at once.
        const CompletionSource<> failure;
        failure.Fail(std::current_exception());
        return failure.Result();
    }
}

static Task<> RunToEnd(Task<> run) {
    try {
        co_await run;
    } catch (...) {
        Log::CurrentException("An operation failed");
    }
}

void Start(const Ref<Operation>& operation, CancellationToken ct) {
    Detach(RunToEnd(SafeExecute(operation, std::move(ct))));
}

void SoleRun::Start(const Ref<Operation>& operation, CancellationToken ct) {
    // A failure ends the wrapped run too, so the next start is taken again.
    if (run.IsDone()) run = RunToEnd(SafeExecute(operation, std::move(ct)));
}

}  // namespace Olm_Core::Templates::Base::Operations

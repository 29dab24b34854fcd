/*
 * Carries the outcome of a task to the coroutines that await it. A state keeps a linked list of
 * its waiters, and the call that ends it takes them off one by one from the front, to resume them,
 * queue them for a later turn or take them down. A waiter also stands in a scheduler queue, where
 * the end of the platform finds it.
 */
#include "platform/tasks/Task.h"

#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/runtime/Runtime.h"
#include "platform/tasks/Scheduler.h"

namespace platform {

TaskState::~TaskState() {
    if (status != TaskStatus::Failed || seen) return;
    const CaughtError failure = Caught(error);
    Log::Exception(*failure, "A task failed");
    if (Runtime::IsRunning()) The<Notices>().TellUncaught(*failure);
}

void TaskState::Finish(TaskStatus outcome) {
    if (IsDone()) return;
    status = outcome;
    // A resumed waiter may drop the last reference to this state, which the loop still reads.
    const boost::intrusive_ptr<TaskState> kept(this);
    while (OutcomeWait* const waiter = TakeFirstWaiter()) waiter->Resume();
}

void TaskState::Fail(std::exception_ptr failure) {
    if (IsDone()) return;
    // Set before Finish, since the waiters resumed there rethrow it.
    error = std::move(failure);
    const bool cancelled = dynamic_cast<const OperationCancelled*>(Caught(error).get()) != nullptr;
    Finish(cancelled ? TaskStatus::Cancelled : TaskStatus::Failed);
}

void TaskState::CancelSoon() {
    if (IsDone()) return;
    status = TaskStatus::Cancelled;
    error = std::make_exception_ptr(OperationCancelled());
    while (OutcomeWait* const waiter = TakeFirstWaiter()) waiter->Enter(The<Scheduler>().tasks);
}

void TaskState::Abandon() {
    if (IsDone()) return;
    const boost::intrusive_ptr<TaskState> kept(this);
    while (OutcomeWait* const waiter = TakeFirstWaiter()) waiter->TakeDown();
}

void TaskState::ThrowUnlessCompleted() {
    if (status == TaskStatus::Completed) return;
    seen = true;
    std::rethrow_exception(error);
}

OutcomeWait* TaskState::TakeFirstWaiter() {
    OutcomeWait* const waiter = firstWaiter;
    if (!waiter) return nullptr;
    firstWaiter = waiter->nextWaiter;
    if (!firstWaiter) lastWaiter = nullptr;
    waiter->listed = false;
    return waiter;
}

void OutcomeWait::Queue() {
    (state->lastWaiter ? state->lastWaiter->nextWaiter : state->firstWaiter) = this;
    state->lastWaiter = this;
    listed = true;

    Scheduler& scheduler = The<Scheduler>();
    // The task queue's round, even for a wait parked in outcomes: CancelSoon may move it over
    // without setting this again.
    since = scheduler.tasks.Round();
    Enter(token.CanBeCancelled() ? scheduler.tasks : scheduler.outcomes);
}

OutcomeWait::~OutcomeWait() {
    if (!listed) return;
    OutcomeWait* before = nullptr;
    // The list has no backward links. With A, B and C waiting, A is linked to C when B goes, and B
    // becomes the last when C goes.
    for (OutcomeWait* w = state->firstWaiter; w != this; w = w->nextWaiter) before = w;
    (before ? before->nextWaiter : state->firstWaiter) = nextWaiter;
    if (state->lastWaiter == this) state->lastWaiter = before;
}

}  // namespace platform

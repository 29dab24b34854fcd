/*
 * Starts, stops and ends routines, whose coroutine frames belong to their `RoutineRun`. A stop
 * between lines frees the frame at once; a stop from within waits until the routine next suspends
 * or ends.
 */
#include "platform/tasks/Routine.h"

#include "platform/base/Log.h"

namespace platform {

void RoutineRun::Start() {
    // The routine may let go of the last other owner while it runs.
    const auto kept = shared_from_this();
    routine->coroutine.promise().run = this;
    inside = true;
    routine->coroutine.resume();
}

void RoutineRun::Stop() {
    stopped = true;
    // A frame must not be destroyed while its code runs, so the run only keeps itself alive for
    // now.
    if (inside)
        itself = shared_from_this();
    else
        routine = nullptr;
}

bool Routine::promise_type::EndIfStopped(RoutineRun* run) {
    if (!run->stopped) return false;
    const std::shared_ptr<RoutineRun> kept = std::move(run->itself);
    run->inside = false;
    run->routine = nullptr;
    return true;
}

void Routine::promise_type::TakeDown(std::coroutine_handle<> coroutine) {
    std::coroutine_handle<promise_type>::from_address(coroutine.address()).promise().run->Stop();
}

std::coroutine_handle<> Routine::promise_type::End::await_suspend(
    std::coroutine_handle<promise_type> coroutine) noexcept {
    promise_type& promise = coroutine.promise();
    if (promise.outer) {
        // Copied first, as ending the run frees this promise too. An error is left to the outer
        // routine, which rethrows it.
        const std::coroutine_handle<> outer = promise.outer;
        return EndIfStopped(promise.run) ? std::noop_coroutine() : outer;
    }

    if (promise.error) {
        try {
            std::rethrow_exception(promise.error);
        } catch (...) {
            Log::CurrentException("A routine failed");
        }
    }
    RoutineRun* const run = promise.run;
    const std::shared_ptr<RoutineRun> kept = std::move(run->itself);
    run->inside = false;
    run->routine = nullptr;
    return std::noop_coroutine();
}

}  // namespace platform

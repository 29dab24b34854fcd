/*
 * Lets coroutines wait for a turn in the frame, a time, a condition, other tasks or a place in a
 * semaphore. A frame wait notes its queue's round and enters that queue, which asks IsOver and
 * resumes it. WhenAll and WhenAny start a small detached coroutine for each task; these share one
 * completion source, whose result the caller gets.
 */
#include "platform/tasks/Waits.h"

#include <algorithm>

#include "platform/base/Errors.h"
#include "platform/runtime/Runtime.h"
#include "platform/tasks/Scheduler.h"

namespace platform {

WaitQueue& FrameWait::Turns() const { return The<Scheduler>().tasks; }
WaitQueue& EndOfFrame::Turns() const { return The<Scheduler>().frameEnds; }
WaitQueue& NextPhysicsStep::Turns() const { return The<Scheduler>().physicsSteps; }

void FrameWait::Queue() {
    WaitQueue& turns = Turns();
    since = turns.Round();
    Enter(turns);
}

static double Now(TimeKind kind) {
    const Clock& clock = The<Clock>();
    switch (kind) {
        case TimeKind::Scaled:
            return clock.Now();
        case TimeKind::Unscaled:
            return clock.UnscaledNow();
        case TimeKind::Real:
            return clock.RealNow();
    }
    return 0;
}

// Sixty steps of 1/60 s are a second, whatever they add up to.
constexpr double roundingSlack = 1e-6;

// The end is fixed here, not when the wait is awaited. One second from 10 is over at 10.999999, so
// a clock that reads 10.9999999 after sixty steps costs no further frame.
Delay::Delay(double seconds, CancellationToken token, TimeKind time)
    : FrameWait(std::move(token)), time(time), end(platform::Now(time) + seconds - roundingSlack) {}

bool Delay::IsOver() const { return platform::Now(time) >= end; }

bool WaitUntil::IsOver() const {
    try {
        return condition();
    } catch (...) {
        // Thrown from here, it would break off the queue's run over the other waits; so the wait
        // counts as over and await_resume throws it.
        error = std::current_exception();
        return true;
    }
}

void WaitUntil::await_resume() const {
    if (error) std::rethrow_exception(error);
    FrameWait::await_resume();
}

FramePace::FramePace() : last(The<Clock>().Frame()) {}

Task<> FramePace::Next(CancellationToken token) {
    const uint64_t frame = The<Clock>().Frame();
    const bool isNew = last < frame;
    // Made in frame 10, a first call in frame 10 waits and sets 11, the frame in which it ends. A
    // call in 11 waits again, one in 13 ends at once.
    last = isNew ? frame : frame + 1;
    return isNew ? Task<>() : AsTask(NextFrame(std::move(token)));
}

struct Countdown {
    size_t left;
    CompletionSource<> over;
};

static Task<> CountDown(Task<> task, std::shared_ptr<Countdown> countdown) {
    std::exception_ptr error;
    try {
        co_await task;
    } catch (...) {
        error = std::current_exception();
    }
    // A failed task does not count down, so `left` cannot reach 0 after a failure.
    if (error)
        countdown->over.Fail(error);
    else if (--countdown->left == 0)
        countdown->over.Complete();
}

Task<> WhenAll(std::vector<Task<>> tasks) {
    // Without a task nobody would ever complete the source.
    if (tasks.empty()) return {};
    const auto countdown = std::make_shared<Countdown>(tasks.size());
    // Tasks that have ended already count down within this loop, which is why `left` starts at the
    // full number.
    for (Task<>& task : tasks) Detach(CountDown(std::move(task), countdown));
    return countdown->over.Result();
}

static Task<> Announce(Task<> task, size_t place, CompletionSource<size_t> first) {
    co_await WhenEnded(std::move(task));
    first.Complete(place);
}

Task<size_t> WhenAny(std::vector<Task<>> tasks) {
    const CompletionSource<size_t> first;
    for (size_t i = 0; i < tasks.size(); ++i) Detach(Announce(tasks[i], i, first));
    return first.Result();
}

Task<> WhenEnded(Task<> task) {
    try {
        // Awaiting marks a failure as seen, so it is not logged either.
        co_await task;
    } catch (...) {
    }
}

Task<> Semaphore::Enter(CancellationToken token) {
    if (token.IsCancelled()) return Failed(OperationCancelled());
    if (free > 0) {
        --free;
        return {};
    }
    line.emplace_back().CancelWith(token);
    return line.back().Result();
}

void Semaphore::Leave() {
    while (!line.empty()) {
        // A copy, because erasing the last holder of a source would abandon its waiter.
        const CompletionSource<> next = line.front();
        line.erase(line.begin());
        if (next.IsDone()) continue;  // cancelled while it stood in line
        // The place is handed on without touching `free`: with one place, B enters as A leaves and
        // `free` stays 0. The line is already in order, as B runs on the spot and may call back.
        return next.Complete();
    }
    ++free;
}

}  // namespace platform

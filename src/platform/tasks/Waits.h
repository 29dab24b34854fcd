#pragma once

#include <functional>
#include <vector>

#include "platform/tasks/Task.h"

namespace platform {

// Which clock a delay goes by: scaled time stands still at time scale 0, unscaled time goes on, real time
// also runs while the app is minimised or the computer sleeps.
enum class TimeKind { Scaled, Unscaled, Real };

// A wait for a place in the frame. One that was begun with a cancelled token ends at once, one that is
// cancelled later at its next turn; both by throwing `OperationCancelled`.
class FrameWait : public Wait {
public:
    using Wait::Wait;

    bool await_ready() const { return token.IsCancelled(); }
    void await_resume() const { token.ThrowIfCancelled(); }

    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> coroutine) {
        Begin(coroutine);
        Queue();
    }

protected:
    virtual WaitQueue& Turns() const;

private:
    void Queue();
};

// The waiting tasks' place in the next frame.
class [[nodiscard]] NextFrame : public FrameWait {
public:
    explicit NextFrame(CancellationToken token = {}) : FrameWait(std::move(token)) {}
    bool IsOver() const override { return true; }
};

// So many seconds, and at least until the next frame.
class [[nodiscard]] Delay : public FrameWait {
public:
    explicit Delay(double seconds, CancellationToken token = {}, TimeKind time = TimeKind::Scaled);
    bool IsOver() const override;

private:
    TimeKind time;
    double end;
};

// Fractions of a millisecond are dropped.
[[nodiscard]] inline Delay DelayMilliseconds(double milliseconds, CancellationToken token = {},
                                             TimeKind time = TimeKind::Scaled) {
    return Delay(double(int64_t(milliseconds)) / 1000, std::move(token), time);
}

// Until the condition holds; it is asked once a frame, first in the next one.
class [[nodiscard]] WaitUntil : public FrameWait {
public:
    explicit WaitUntil(std::function<bool()> condition, CancellationToken token = {})
        : FrameWait(std::move(token)), condition(std::move(condition)) {}

    bool IsOver() const override;
    void await_resume() const;

private:
    std::function<bool()> condition;
    mutable std::exception_ptr error;  // what the condition threw, for whoever waits
};

// Behind the drawing of this frame.
class [[nodiscard]] EndOfFrame : public FrameWait {
public:
    explicit EndOfFrame(CancellationToken token = {}) : FrameWait(std::move(token)) {}
    bool IsOver() const override { return true; }

protected:
    WaitQueue& Turns() const override;
};

// The next physics step, of which a frame may have several or none.
class [[nodiscard]] NextPhysicsStep : public FrameWait {
public:
    explicit NextPhysicsStep(CancellationToken token = {}) : FrameWait(std::move(token)) {}
    bool IsOver() const override { return true; }

protected:
    WaitQueue& Turns() const override;
};

// A wait as a task, for those who take tasks.
template <std::derived_from<FrameWait> W>
Task<> AsTask(W wait) {
    co_await wait;
}

// For loops over steps that may complete at once: every pass takes at least one frame.
class FramePace {
public:
    FramePace();

    // Ends at once when a frame has gone by since the last call.
    Task<> Next(CancellationToken token = {});

private:
    uint64_t last;  // the frame of the latest pass
};

// All of them; ends at once with the first failure or cancellation, while the others run on unobserved.
Task<> WhenAll(std::vector<Task<>> tasks);

// The same with the results in order.
template <class T>
Task<std::vector<T>> WhenAll(std::vector<Task<T>> tasks);

template <class... Tasks>
Task<> WhenAll(Task<> first, Tasks... others) {
    return WhenAll(std::vector<Task<>>{std::move(first), std::move(others)...});
}

// Its end, whichever it is; for those who only need to know when.
Task<> WhenEnded(Task<> task);

// The place of the first one to end, however it ends; of two that have ended already, that of the earlier in
// the list.
Task<size_t> WhenAny(std::vector<Task<>> tasks);

// Lets `count` callers in at a time, first come, first served.
class Semaphore {
public:
    explicit Semaphore(int count) : free(count) {}

    Task<> Enter(CancellationToken token = {});
    void Leave();

private:
    int free;
    std::vector<CompletionSource<>> line;
};

template <class T>
Task<> WithoutResult(Task<T> task) {
    static_cast<void>(co_await task);
}

template <class T>
Task<std::vector<T>> WhenAll(std::vector<Task<T>> tasks) {
    std::vector<Task<>> ends;
    for (const Task<T>& task : tasks) ends.push_back(WithoutResult(task));
    co_await WhenAll(std::move(ends));
    std::vector<T> results;
    for (const Task<T>& task : tasks) results.push_back(co_await task);
    co_return results;
}

}  // namespace platform

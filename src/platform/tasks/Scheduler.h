#pragma once

#include <coroutine>
#include <cstdint>
#include <vector>

#include "platform/tasks/Cancellation.h"

namespace platform {

class WaitQueue;

// A coroutine that stands still until its turn: the base of all that can be awaited. It lives in the waiting
// coroutine's own memory, and takes itself off its queue when that goes.
class Wait {
public:
    explicit Wait(CancellationToken token) : token(std::move(token)) {}
    Wait(Wait&& other) noexcept : token(std::move(other.token)) {}  // only before it has begun
    virtual ~Wait() { Leave(); }

    // Asked once a turn; a cancelled wait is over without asking.
    virtual bool IsOver() const = 0;

    void Resume();
    void TakeDown();  // ends the coroutine without another line of its own

protected:
    // Coroutines that belong to others, as routines do, know how they are ended.
    template <class Promise>
    void Begin(std::coroutine_handle<Promise> coroutine) {
        waiting = coroutine;
        if constexpr (requires { &Promise::TakeDown; })
            takeDown = &Promise::TakeDown;
        else
            takeDown = [](std::coroutine_handle<> handle) { handle.destroy(); };
    }

    void Enter(WaitQueue& turns);
    void Leave();

    CancellationToken token;
    uint64_t since = 0;  // the round in which it began

private:
    friend class WaitQueue;

    std::coroutine_handle<> waiting;
    void (*takeDown)(std::coroutine_handle<>) = nullptr;
    WaitQueue* queue = nullptr;
    size_t place = 0;
};

// Those who wait for the same place in the frame, in the order in which they began. What begins in a round is
// looked at in the next one.
class WaitQueue {
public:
    void BeginRound() { ++round; }
    void Run() { Run(Looking::AtAll); }
    void RunCancelled() { Run(Looking::AtCancelled); }
    void RunOthers() { Run(Looking::AtOthers); }
    bool TakeDownAll();  // false when nobody was there
    void CloseGaps();

    uint64_t Round() const { return round; }

private:
    friend class Wait;
    enum class Looking { AtAll, AtCancelled, AtOthers };

    void Run(Looking looking);

    std::vector<Wait*> waits;  // with gaps where somebody has left
    uint64_t round = 0;
};

// All that waits. The frame asks for each turn at its place.
class Scheduler {
public:
    ~Scheduler() { TakeDownAll(); }

    void BeginFrame() { tasks.BeginRound(); }
    void RunPhysicsWaits();
    void RunTasks();
    void RunEndOfFrameWaits();

    // Whoever still waits when the platform ends does not run another line.
    void TakeDownAll();

    WaitQueue tasks;
    WaitQueue physicsSteps;
    WaitQueue frameEnds;
    WaitQueue outcomes;  // of other tasks; never run, as they are resumed on the spot
};

}  // namespace platform

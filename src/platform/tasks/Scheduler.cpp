/*
 * Resumes waiting coroutines in the order in which they entered their queue. A queue holds plain
 * pointers and a wait knows its own index, so one that leaves only blanks its slot, and the others
 * keep their places until CloseGaps. A wait leaves its queue before its coroutine is resumed or
 * taken down, because either may end the wait itself.
 */
#include "platform/tasks/Scheduler.h"

#include <utility>

namespace platform {

void Wait::Resume() {
    Leave();
    std::exchange(waiting, nullptr).resume();
}

void Wait::TakeDown() {
    Leave();
    takeDown(std::exchange(waiting, nullptr));
}

void Wait::Enter(WaitQueue& turns) {
    Leave();
    queue = &turns;
    place = turns.waits.size();
    turns.waits.push_back(this);
}

void Wait::Leave() {
    if (queue) queue->waits[place] = nullptr;
    queue = nullptr;
}

void WaitQueue::Run(Looking looking) {
    // Resumed coroutines may add waits, which can move the vector's memory and are not to be
    // reached in this run; hence an index, and a count taken beforehand.
    const size_t count = waits.size();
    for (size_t i = 0; i < count; ++i) {
        Wait* const wait = waits[i];
        if (!wait) continue;
        // A wait begun in round 7 is passed over while the round is 7 and asked from 8 on.
        if (looking != Looking::AtCancelled && wait->since == round) continue;
        if (wait->token.IsCancelled() ? looking != Looking::AtOthers
                                      : looking != Looking::AtCancelled && wait->IsOver())
            wait->Resume();
    }
    CloseGaps();
}

void WaitQueue::CloseGaps() {
    size_t kept = 0;
    for (Wait* const wait : waits) {
        if (!wait) continue;
        wait->place = kept;
        waits[kept++] = wait;
    }
    waits.resize(kept);
}

bool WaitQueue::TakeDownAll() {
    if (waits.empty()) return false;
    for (size_t i = 0; i < waits.size(); ++i)
        if (waits[i]) waits[i]->TakeDown();
    waits.clear();
    return true;
}

void Scheduler::RunPhysicsWaits() { physicsSteps.RunOthers(); }

void Scheduler::RunTasks() {
    tasks.Run();
    // Whatever somebody waits for, a cancellation reaches him here.
    physicsSteps.RunCancelled();
    frameEnds.RunCancelled();
    outcomes.CloseGaps();
}

void Scheduler::RunEndOfFrameWaits() {
    frameEnds.BeginRound();
    frameEnds.RunOthers();
}

void Scheduler::TakeDownAll() {
    // Those who go may cancel others, who then stand in line for their turn.
    while (tasks.TakeDownAll() || physicsSteps.TakeDownAll() || frameEnds.TakeDownAll() ||
           outcomes.TakeDownAll()) {
    }
}

}  // namespace platform

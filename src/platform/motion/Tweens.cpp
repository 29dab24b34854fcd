/*
 * Advances the listed runs once a frame, then drops those that have ended and tells whoever waits
 * for them. Parts leave the list untold, as their sequence advances and tells them.
 */
#include "platform/motion/Tweens.h"

#include "platform/base/Log.h"
#include "platform/runtime/Runtime.h"

namespace platform {

Tweens::Tweens() {
    The<Phases>().At(Phase::Tweens).Add([this] { Update(); });
}

void Tweens::Add(std::shared_ptr<TweenRun> run) {
    if (std::exchange(run->isListed, true)) return;
    runs.push_back(std::move(run));
}

void Tweens::EndThoseOf(const Component& target, WhenCancelled how) {
    const size_t count = runs.size();
    for (size_t i = 0; i < count; ++i)
        if (!runs[i]->IsPart()) runs[i]->EndThoseOf(target, how);
}

void Tweens::Update() {
    // Steps and callbacks may start more; those begin in the next frame.
    const size_t count = runs.size();
    // Goes by index because a step may add runs and move the vector's storage; the runs themselves
    // stay put.
    for (size_t i = 0; i < count; ++i) {
        TweenRun& run = *runs[i];
        if (!run.IsRunning() || run.IsPart()) continue;
        try {
            run.Advance();
        } catch (...) {
            run.Kill();
            Log::CurrentException("A tween failed");
        }
    }

    // Ends are told only after the erasing, since a waiter may start or restart tweens and so add
    // to `runs`.
    std::vector<std::shared_ptr<TweenRun>> over;
    std::erase_if(runs, [&](const std::shared_ptr<TweenRun>& run) {
        if (!run->IsPart() && (run->IsRunning() || !run->CanTellEnd())) return false;
        run->isListed = false;
        if (!run->IsPart()) over.push_back(run);
        return true;
    });
    for (const auto& run : over) run->TellEnd();
}

}  // namespace platform

/*
 * Builds a tween out of other tweens, each placed at a start time in the run. Append, Join and the
 * two helpers all go through Insert, which refuses changes once the run has begun and remembers
 * where the last part starts.
 */
#include "platform/motion/Sequence.h"

#include "platform/base/Errors.h"
#include "platform/motion/TweenRun.h"

namespace platform {

static Tween::Step Nothing() {
    return [](float) {};
}

// The sequence itself has no length of its own to add; its parts give it one.
static TweenPlan WithoutTime(TweenPlan plan) {
    plan.seconds = 0;
    return plan;
}

Sequence::Sequence(Component& target, TweenPlan plan)
    : Tween(target, Nothing, WithoutTime(std::move(plan))) {}

Sequence& Sequence::Insert(const Tween& part, double at) {
    if (run->HasBegun()) throw StateError("A sequence that plays cannot be changed.");
    if (!part.run) return *this;
    if (part.run->IsEndless()) throw ArgumentError("What is endless cannot be a part of a sequence.");
    run->AddPart(part.run, at);
    // Join reads this, so several in a row share one start. AppendInterval sets it too: a Join
    // after it starts together with the pause, not behind it.
    lastStart = at;
    return *this;
}

Sequence& Sequence::Append(const Tween& part) { return Insert(part, run->RoundLength()); }
Sequence& Sequence::Join(const Tween& part) { return Insert(part, lastStart); }

Sequence& Sequence::AppendInterval(float seconds) {
    return Append(Tween(run->Target(), Nothing, {.seconds = seconds}));
}

Sequence& Sequence::AppendCall(std::function<void()> callback) {
    return Append(Tween(run->Target(), Nothing, {.onEnd = std::move(callback)}));
}

}  // namespace platform

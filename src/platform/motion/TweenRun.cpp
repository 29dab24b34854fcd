/*
 * Keeps the time of one tween or sequence and turns it into calls of its step or its parts.
 * `Advance`, `Complete` and `Rewind` all go through `Seek`, which finds the stage, starts the
 * tween if needed and hands round and progress to `Show`. A sequence passes its time on to its
 * parts, which seek in the same way. Stopping only clears a flag; those who wait are told later,
 * through `TellEnd`.
 */
#include "platform/motion/TweenRun.h"

#include <ranges>

#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/runtime/Runtime.h"

namespace platform {

// Sixty steps of 1/60 s are a second, whatever they add up to.
constexpr double timeSlack = 1e-6;

// Where a tween has not even done what it does at 0 seconds.
constexpr double beforeStart = -1;

TweenRun::TweenRun(Component& target, Tween::Start start, TweenPlan plan)
    : target(&target), start(std::move(start)), plan(std::move(plan)), seconds(this->plan.seconds) {
    if (seconds < 0 || this->plan.delay < 0 || this->plan.rounds < 0)
        throw ArgumentError("A tween cannot last a negative time.");
}

bool TweenRun::HasTarget() const {
    const Component* const component = target.Get();
    return component && !component->IsGoing();
}

double TweenRun::Length() const { return plan.delay + (IsEndless() ? INFINITY : seconds * plan.rounds); }

void TweenRun::Advance() {
    const Clock& clock = The<Clock>();
    now += plan.ignoresTimeScale ? clock.UnscaledDelta() : clock.Delta();
    // Its end may play it again.
    if (now >= Length() - timeSlack) isRunning = false;
    Seek(now);
}

void TweenRun::Complete() {
    if (!isRunning) return;
    isRunning = false;
    if (!IsEndless()) Seek(Length());
}

// The parts are set running first, because `ShowParts` skips those that are not. Clearing `isTold`
// lets `Ended` wait for the new end.
void TweenRun::Rewind() {
    for (const Part& part : parts) part.run->isRunning = true;
    Seek(beforeStart);
    round = 0;
    now = 0;
    isRunning = true;
    isTold = false;
}

void TweenRun::EndThoseOf(const Component& component, WhenCancelled how) {
    if (target == &component) return End(how);
    for (const Part& part : parts) part.run->EndThoseOf(component, how);
}

// The round grows to hold the part with its delay and rounds: one of 0.5 s placed at 1 s makes it
// at least 1.5 s.
void TweenRun::AddPart(std::shared_ptr<TweenRun> part, double at) {
    part->isPart = true;
    seconds = std::max(seconds, at + part->Length());
    parts.push_back({std::move(part), at});
}

static void Call(const std::function<void()>& callback) {
    if (!callback) return;
    try {
        callback();
    } catch (...) {
        Log::CurrentException("A tween's callback failed");
    }
}

// Puts everything to where it is at a time, be it later or earlier than the last one.
void TweenRun::Seek(double time) {
    if (!HasTarget()) return Kill();
    const double local = time - plan.delay;
    const bool isOver = time >= Length() - timeSlack;
    const Stage next = local < 0 ? Stage::Before : isOver ? Stage::After : Stage::During;
    // Nothing moves before the start or after the end, so staying there is skipped. This keeps
    // `start` from being called during the delay, and `onEnd` from being called twice for one end.
    if (next == stage && next != Stage::During) return;
    if (!step) step = start();

    const Stage last = std::exchange(stage, next);
    if (next == Stage::Before) return parts.empty() ? Show(0, 0) : ShowParts(beforeStart);
    if (next == Stage::After) {
        Show(plan.rounds - 1, 1);
    } else {
        // With a delay of 1 s and rounds of 2 s, time 3.5 gives 2.5 / 2 = 1.25: round 1, progress
        // 0.25. Rounds of 0 seconds would divide by zero and count as finished instead.
        const double rounds = seconds > 0 ? local / seconds : 0;
        Show(std::floor(rounds), seconds > 0 ? rounds - std::floor(rounds) : 1);
    }
    Call(plan.onUpdate);
    if (next == Stage::After && last != next) Call(plan.onEnd);
}

void TweenRun::Show(double newRound, double progress) {
    const auto goesBack = [this](double which) { return plan.backAndForth && std::fmod(which, 2) == 1; };
    if (parts.empty()) {
        const float t = float(goesBack(newRound) ? 1 - progress : progress);
        return step(plan.curve ? plan.curve->At(t) : Eased(plan.ease, t, plan.elasticity));
    }
    // With rounds of 1 s, a frame from 0.9 to 1.1 first shows the parts at 1, then before their
    // start, so that they can end again, and then at 0.1. Going back and forth, it turns at 1 and
    // shows 0.9.
    if (newRound > round) {  // no part's end is left out
        ShowParts(goesBack(round) ? beforeStart : seconds);
        if (!plan.backAndForth) ShowParts(beforeStart);
    }
    round = newRound;
    ShowParts(seconds * (goesBack(round) ? 1 - progress : progress));
}

// The later of two parts counts; on the way back, the earlier one.
void TweenRun::ShowParts(double place) {
    const auto seek = [&](const Part& part) {
        if (part.run->isRunning) part.run->Seek(place - part.at);
    };
    const bool isBack = place < std::exchange(partsPlace, place);
    if (isBack)
        std::ranges::for_each(parts | std::views::reverse, seek);
    else
        std::ranges::for_each(parts, seek);
}

Task<> TweenRun::Ended() {
    if (isTold) return {};
    if (!ended) ended.emplace();
    return ended->Result();
}

// The source is taken out before it completes, so a waiter that restarts the tween and waits again
// gets a new one.
void TweenRun::TellEnd() {
    isTold = true;
    for (const Part& part : parts) part.run->TellEnd();
    if (const auto told = std::exchange(ended, std::nullopt)) told->Complete();
}

}  // namespace platform

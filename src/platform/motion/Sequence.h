#pragma once

#include "platform/motion/Tween.h"

namespace platform {

// Tweens one after another or side by side, played as one:
//
//     _swing = Sequence(*this, {.rounds = endless, .backAndForth = true})
//                  .Append(TurnTo(Place(), left, {.seconds = 1}))
//                  .Append(TurnTo(Place(), right, {.seconds = 1}));
//
// It belongs to its target, and each of its parts to its own; killing the tweens of a part's target takes
// that part out. Its seconds and eases are those of its parts. It is put together in one go, before its first
// step.
class Sequence : public Tween {
public:
    explicit Sequence(Component& target, TweenPlan plan = {});

    Sequence& Append(const Tween& part);  // behind all that it has
    Sequence& Join(const Tween& part);    // together with the last one appended
    Sequence& AppendInterval(float seconds);
    Sequence& AppendCall(std::function<void()> callback);

private:
    Sequence& Insert(const Tween& part, double at);

    double lastStart = 0;  // seconds from its start
};

}  // namespace platform

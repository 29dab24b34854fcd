#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "platform/base/Colour.h"
#include "platform/base/Maths.h"
#include "platform/motion/Ease.h"
#include "platform/objects/Transform.h"
#include "platform/tasks/Task.h"

namespace platform {

class TweenRun;

// As a number of rounds: on and on, until the tween is killed.
constexpr int endless = 0;

// How a tween runs. Only what differs is named.
struct TweenPlan {
    float seconds = 0;  // of one round; 0 arrives with the next frame's tweens
    Ease ease = Ease::Unset;
    float delay = 0;                      // seconds before the first round
    int rounds = 1;                       // or `endless`
    bool backAndForth = false;            // every second round goes back the way it came
    bool ignoresTimeScale = false;        // for what moves while the game stands still
    std::optional<Curve> curve = {};      // in place of the ease; over 0 to 1
    Elasticity elasticity = {};           // of elastic eases
    std::function<void()> onUpdate = {};  // behind each of its steps
    std::function<void()> onEnd = {};     // never, when it is killed
};

enum class WhenCancelled { Kill, Complete };

// A change over time, which starts with the next tweens' turn of the frame:
//
//     co_await MoveTo(*ball, hole, {.seconds = 0.3f, .ease = Ease::OutBack}).Ended(token);
//
// It belongs to its target and ends with it; while the target is switched off it runs on. This is a handle:
// copies are the same tween, letting go of it changes nothing, and an empty one has nothing to kill.
class Tween {
public:
    // Called when the tween starts, `start` reads where it sets out from, and gives what shows each step:
    // from 0 at the start to 1 at the end.
    using Step = std::function<void(float progress)>;
    using Start = std::function<Step()>;

    Tween() = default;
    Tween(Component& target, Start start, TweenPlan plan);

    bool IsRunning() const;

    void Kill() const;      // leaves everything where it stands
    void Complete() const;  // goes to its end at once, and calls it; an endless one is killed

    // From where it first set out, also when it has ended long ago.
    void Restart() const;

    // Its end, by itself or killed by somebody: both count as completed. A cancelled token kills or completes
    // the tween, and the task is cancelled. Those who wait learn of the end in the tweens' turn of the frame;
    // that of a destroyed target behind all destroy steps.
    Task<> Ended(CancellationToken token = {}, WhenCancelled whenCancelled = WhenCancelled::Kill) const;

protected:
    friend class Sequence;
    std::shared_ptr<TweenRun> run;
};

// All tweens of a target, whoever started them. A transform and the renderer beside it are different targets.
void KillTweens(const Component& target);
void CompleteTweens(const Component& target);

enum class Space { World, Local };
enum class Along { X, Y, Z };

Tween MoveTo(Transform& place, Vector3 to, TweenPlan plan, Space space = Space::World);
Tween MoveTo(Transform& place, Along axis, float to, TweenPlan plan, Space space = Space::World);

// In hops over a straight way; to where it stands, it hops in place. World units.
struct Hops {
    float height = 1;
    int count = 1;
};
Tween JumpTo(Transform& place, Vector3 to, Hops hops, TweenPlan plan);

enum class Turning {
    Shortest,        // to the angles, at most half a turn
    Full,            // over the whole difference of the angles: 0 to 720 turns twice
    AddedWorldAxes,  // by the angles, about the world's axes
    AddedLocalAxes,  // by the angles, about its own axes
};
BOOST_DESCRIBE_ENUM(Turning, Shortest, Full, AddedWorldAxes, AddedLocalAxes)

Tween TurnTo(Transform& place, Vector3 degrees, TweenPlan plan, Turning turning = Turning::Shortest,
             Space space = Space::World);

Tween ScaleTo(Transform& place, Vector3 to, TweenPlan plan);

// To and fro about where it stands, and back there at the end.
struct Shaking {
    Vector3 strength = {1, 1, 1};  // units, degrees or scale, for each axis
    int vibrato = 10;              // swings a second
    float randomness = 90;         // 0 … 180 degrees: even swings … swings of any size and side
    bool isSnapping = false;       // by whole units only
    bool isFading = true;
    bool isHarmonic = false;  // each swing goes to the other side, however random
};
Tween ShakePosition(Transform& place, const Shaking& shaking, TweenPlan plan);
Tween ShakeRotation(Transform& place, const Shaking& shaking, TweenPlan plan);
Tween ShakeScale(Transform& place, const Shaking& shaking, TweenPlan plan);

// Any value that can be mixed, for a target that ends it. `from` is a value, or a function that is asked for
// it when the tween starts.
//
//     TweenValue(*this, [&] { return source->Volume(); }, 0, [&](float v) { source->SetVolume(v); }, {…});
template <class From, class To, class Set>
Tween TweenValue(Component& target, From from, To to, Set set, TweenPlan plan) {
    const auto start = [from = std::move(from), to, set = std::move(set)]() -> Tween::Step {
        const auto origin = [&] {
            if constexpr (std::invocable<const From&>)
                return std::decay_t<std::invoke_result_t<const From&>>(from());
            else
                return from;
        }();
        using Value =
            std::conditional_t<std::is_arithmetic_v<decltype(origin)>, float, std::decay_t<decltype(origin)>>;
        return [set, origin = Value(origin), end = Value(to)](float t) {
            set(t == 1 ? end : Lerp(origin, end, t));  // exactly there in the end
        };
    };
    return Tween(target, start, std::move(plan));
}

// Of whatever has a colour: renderers, images, texts.
template <class Coloured>
Tween ColourTo(Coloured& coloured, Colour to, TweenPlan plan) {
    return TweenValue(
        coloured, [&coloured] { return coloured.GetColour(); }, to,
        [&coloured](const Colour& colour) { coloured.SetColour(colour); }, std::move(plan));
}

// The alpha of whatever has a colour, or that of a group.
template <class Faded>
Tween FadeTo(Faded& faded, float alpha, TweenPlan plan) {
    if constexpr (requires { faded.SetAlpha(alpha); })
        return TweenValue(
            faded, [&faded] { return faded.Alpha(); }, alpha, [&faded](float a) { faded.SetAlpha(a); },
            std::move(plan));
    else
        return TweenValue(
            faded, [&faded] { return faded.GetColour().a; }, alpha,
            [&faded](float a) { faded.SetColour(faded.GetColour().WithAlpha(a)); }, std::move(plan));
}

// The half height of what a camera shows.
template <class Lens>
Tween ZoomTo(Lens& lens, float orthographicSize, TweenPlan plan) {
    return TweenValue(
        lens, [&lens] { return lens.OrthographicSize(); }, orthographicSize,
        [&lens](float size) { lens.SetOrthographicSize(size); }, std::move(plan));
}

// The size of a rectangle.
template <class Rectangle>
Tween SizeTo(Rectangle& rectangle, Vector2 to, TweenPlan plan) {
    return TweenValue(
        rectangle, [&rectangle] { return rectangle.Size(); }, to,
        [&rectangle](Vector2 size) { rectangle.SetSize(size); }, std::move(plan));
}

}  // namespace platform

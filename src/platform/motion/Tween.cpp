/*
 * Forwards the calls on a tween handle to the shared run behind it, and builds the tweens that
 * move, jump, turn, scale and shake a transform. Each builder supplies a start function that reads
 * where the transform stands when the tween first starts, and returns a step that turns eased
 * progress into a new value. Constructing a tween also lists its run with the app's `Tweens`,
 * which then shares ownership, so the handle may be dropped at once.
 */
#include "platform/motion/Tween.h"

#include "platform/motion/Tweens.h"
#include "platform/runtime/Random.h"
#include "platform/runtime/Runtime.h"

namespace platform {

Tween::Tween(Component& target, Start start, TweenPlan plan)
    : run(std::make_shared<TweenRun>(target, std::move(start), std::move(plan))) {
    The<Tweens>().Add(run);
}

bool Tween::IsRunning() const { return run && run->IsRunning(); }

void Tween::Kill() const {
    if (run) run->Kill();
}

void Tween::Complete() const {
    if (run) run->Complete();
}

// An ended run is dropped from the list, so it is added again; for one still listed `Add` does
// nothing. A run that has started keeps its step, so the start function is not asked again and
// even a shake repeats the same swings.
void Tween::Restart() const {
    if (!run) return;
    run->Rewind();
    The<Tweens>().Add(run);
}

// The coroutine holds its own share of the run, so the plain pointer in the registration stays
// valid when the handles are gone. As a local, the registration is destroyed before that share is.
static Task<> Await(std::shared_ptr<TweenRun> run, CancellationToken token, WhenCancelled whenCancelled) {
    const CancellationRegistration ending =
        token.Register([run = run.get(), whenCancelled] { run->End(whenCancelled); });
    co_await run->Ended().OrCancelled(token);
    token.ThrowIfCancelled();
}

Task<> Tween::Ended(CancellationToken token, WhenCancelled whenCancelled) const {
    return run ? Await(run, std::move(token), whenCancelled) : Task<>();
}

void KillTweens(const Component& target) { The<Tweens>().EndThoseOf(target, WhenCancelled::Kill); }
void CompleteTweens(const Component& target) { The<Tweens>().EndThoseOf(target, WhenCancelled::Complete); }

static Vector3 PositionOf(const Transform& place, Space space) {
    return space == Space::World ? place.Position() : place.LocalPosition();
}

static void SetPositionOf(Transform& place, Space space, Vector3 position) {
    space == Space::World ? place.SetPosition(position) : place.SetLocalPosition(position);
}

Tween MoveTo(Transform& place, Vector3 to, TweenPlan plan, Space space) {
    return TweenValue(
        place, [&place, space] { return PositionOf(place, space); }, to,
        [&place, space](Vector3 position) { SetPositionOf(place, space, position); }, std::move(plan));
}

// The other axes stay free for others to move along.
Tween MoveTo(Transform& place, Along axis, float to, TweenPlan plan, Space space) {
    static constexpr float Vector3::* parts[] = {&Vector3::x, &Vector3::y, &Vector3::z};
    const auto part = parts[int(axis)];
    return TweenValue(
        place, [&place, space, part] { return PositionOf(place, space).*part; }, to,
        [&place, space, part](float value) {
            Vector3 position = PositionOf(place, space);
            position.*part = value;
            SetPositionOf(place, space, position);
        },
        std::move(plan));
}

Tween JumpTo(Transform& place, Vector3 to, Hops hops, TweenPlan plan) {
    const auto start = [&place, to, hops]() -> Tween::Step {
        return [&place, from = place.Position(), to, hops](float t) {
            // The fraction of `t * count` is the way through the current hop, and the height over
            // it is a parabola. With 2 hops of height 1, t = 0.25 gives hop 0.5 and height 4 * 1 *
            // 0.5 * 0.5 = 1, the top; t = 0.5 gives hop 0 and height 0, the landing between them.
            const float hop = Repeat(t * float(hops.count), 1);
            const float height = 4 * hops.height * hop * (1 - hop);
            place.SetPosition(Lerp(from, to, t) + Vector3(0, height));
        };
    };
    return Tween(place, start, std::move(plan));
}

static Quaternion RotationOf(const Transform& place, Space space) {
    return space == Space::World ? place.Rotation() : place.LocalRotation();
}

static void SetRotationOf(Transform& place, Space space, const Quaternion& rotation) {
    space == Space::World ? place.SetRotation(rotation) : place.SetLocalRotation(rotation);
}

Tween TurnTo(Transform& place, Vector3 degrees, TweenPlan plan, Turning turning, Space space) {
    // Both added turnings settle the space themselves, whatever was passed, so that `from` is read
    // and written in the space their multiplication needs.
    if (turning == Turning::AddedWorldAxes) space = Space::World;
    if (turning == Turning::AddedLocalAxes) space = Space::Local;
    const auto start = [&place, degrees, turning, space]() -> Tween::Step {
        const Quaternion from = RotationOf(place, space);
        const auto at = [=, angles = from.Euler()](float t) {
            switch (turning) {
                case Turning::Full:
                    return Quaternion::FromEuler(Lerp(angles, degrees, t));
                case Turning::AddedWorldAxes:
                    // The angles are scaled before they become a quaternion, so 720 degrees pass
                    // through a whole turn at t = 0.5. Left of `from` the turn is about the
                    // world's axes, right of it about the transform's own.
                    return Quaternion::FromEuler(degrees * t) * from;
                case Turning::AddedLocalAxes:
                    return from * Quaternion::FromEuler(degrees * t);
                default:
                    return Slerp(from, Quaternion::FromEuler(degrees), t);
            }
        };
        return [&place, space, at](float t) { SetRotationOf(place, space, at(t)); };
    };
    return Tween(place, start, std::move(plan));
}

Tween ScaleTo(Transform& place, Vector3 to, TweenPlan plan) {
    return TweenValue(
        place, [&place] { return place.LocalScale(); }, to,
        [&place](Vector3 scale) { place.SetLocalScale(scale); }, std::move(plan));
}

// Where each swing leads, in units of the strength. A random angle makes it shorter; beyond 90 degrees it
// stays on the side of the last one.
static std::vector<Vector3> DrawSwings(const Shaking& shaking, float seconds) {
    // At least one, so that even a very short shake moves. 10 swings a second over 0.5 s give 5;
    // with the rest position at both ends that makes 7 points and 6 legs between them.
    const int count = std::max(1, int(float(shaking.vibrato) * seconds));
    const float widest = shaking.isHarmonic ? std::min(90.0f, shaking.randomness) : shaking.randomness;
    Random& random = The<Random>();
    const auto side = [&] { return random.Whole(0, 2) ? 1.0f : -1.0f; };
    const Vector3 sides(side(), side(), side());

    std::vector<Vector3> swings = {{}};
    for (int i = 0; i < count; ++i) {
        // Sides alternate and fading shrinks the swings evenly: 5 of them get 1, -0.8, 0.6, -0.4
        // and 0.2, before the random cosine shortens each axis separately.
        const float size = (i % 2 ? -1.0f : 1.0f) * (shaking.isFading ? 1 - float(i) / float(count) : 1);
        const auto draw = [&] { return size * std::cos(ToRadians(random.Decimal(-widest, widest))); };
        const float x = draw(), y = draw(), z = draw();
        swings.emplace_back(x * sides.x, y * sides.y, z * sides.z);
    }
    swings.emplace_back();
    return swings;
}

// `set` is given what to add to the value at the start.
template <class Get, class Set>
static Tween Shake(Transform& place, const Shaking& shaking, TweenPlan plan, Get get, Set set) {
    const auto start = [&place, shaking, seconds = plan.seconds, get, set]() -> Tween::Step {
        return [&place, shaking, set, from = get(place), swings = DrawSwings(shaking, seconds)](float t) {
            const float at = std::clamp(t, 0.0f, 1.0f) * float(swings.size() - 1);
            // An ease that overshoots can give t outside 0 to 1, hence the clamp above. At t = 1
            // with 7 points `at` is 6, the last point, which has no next one; the minimum keeps
            // leg 5, whose fraction is then 1.
            const size_t swing = std::min(size_t(at), swings.size() - 2);
            const Vector3 offset =
                Lerp(swings[swing], swings[swing + 1], Eased(Ease::InOutSine, at - float(swing)));
            const auto along = [&](float part, float strength) {
                return shaking.isSnapping ? std::round(part * strength) : part * strength;
            };
            const Vector3& strength = shaking.strength;
            set(place, from,
                Vector3(along(offset.x, strength.x), along(offset.y, strength.y),
                        along(offset.z, strength.z)));
        };
    };
    return Tween(place, start, std::move(plan));
}

Tween ShakePosition(Transform& place, const Shaking& shaking, TweenPlan plan) {
    return Shake(
        place, shaking, std::move(plan), [](Transform& p) { return p.LocalPosition(); },
        [](Transform& p, Vector3 from, Vector3 offset) { p.SetLocalPosition(from + offset); });
}

Tween ShakeRotation(Transform& place, const Shaking& shaking, TweenPlan plan) {
    return Shake(
        place, shaking, std::move(plan), [](Transform& p) { return p.LocalRotation(); },
        [](Transform& p, const Quaternion& from, Vector3 offset) {
            p.SetLocalRotation(from * Quaternion::FromEuler(offset));
        });
}

// The offset is added, not multiplied: strength 1 on a scale of 1 stays between 0 and 2.
Tween ShakeScale(Transform& place, const Shaking& shaking, TweenPlan plan) {
    return Shake(
        place, shaking, std::move(plan), [](Transform& p) { return p.LocalScale(); },
        [](Transform& p, Vector3 from, Vector3 offset) { p.SetLocalScale(from + offset); });
}

}  // namespace platform

/*
 * Turns touches into events and plays short movements. A Toy raises its event only for the one
 * kind of touch it is set to, and Wobble::Play is described as a method, so that it can be called
 * by name as an answer. Neither class refers to the other.
 */
#include "platform/description/Register.h"
#include "platform/motion/Sequence.h"
#include "platform/objects/SceneEvent.h"
#include "presentation/input/BaseButton.h"

// The things in the meadow that can be touched, and how they move.

namespace Show {

// Answers one way of touching it.
class Toy : public Fenn::Utils::BaseButton {
public:
    enum class Touch { Tap, Swipe, Stroke };
    BOOST_DESCRIBE_NESTED_ENUM(Touch, Tap, Swipe, Stroke)

private:
    using SwipeInput = Fenn::Input::Gestures::SwipeInput;

    void OnColliderTap() override { AnswerTo(Touch::Tap); }
    void OnColliderSwiped() override { AnswerTo(Touch::Swipe); }
    void OnColliderDragged(const SwipeInput&) override {
        // Drags are reported again and again while the finger moves. Only the first one answers,
        // until the release clears the mark.
        if (!std::exchange(isStroked, true)) AnswerTo(Touch::Stroke);
    }
    void OnReleased(const SwipeInput&) override { isStroked = false; }
    void AnswerTo(Touch given) {
        if (given == touch) answered.Raise();
    }

    Touch touch = Touch::Tap;
    SceneEvent<> answered;
    bool isStroked = false;  // by the present finger

    BOOST_DESCRIBE_CLASS(Toy, (BaseButton), (), (), (touch, answered))
};
PLATFORM_REGISTER(Toy)

class Wobble : public Behaviour {
public:
    enum class Kind { Squash, Swing, Spin, Hop };
    BOOST_DESCRIBE_NESTED_ENUM(Kind, Squash, Swing, Spin, Hop)

    void Play();

private:
    Kind kind = Kind::Squash;
    float delay = 0;  // seconds

    BOOST_DESCRIBE_CLASS(Wobble, (Behaviour), (Play), (), (kind, delay))
};
PLATFORM_REGISTER(Wobble)

void Wobble::Play() {
    Transform& place = Place();
    // Must come before the scale is read. A second Squash in the middle of the first would
    // otherwise take the squashed size for the resting one: 0.7 high would become 0.49, and stay
    // so.
    CompleteTweens(place);
    const Vector3 size = place.LocalScale();
    switch (kind) {
        case Kind::Squash:
            // A size of (1, 1, 1) goes to (1.2, 0.7, 1) and springs back. The delay belongs to the
            // first step alone, so the two follow each other without a pause.
            Sequence(place)
                .Append(ScaleTo(place, size * Vector3{1.2f, 0.7f, 1}, {.seconds = 0.09f, .delay = delay}))
                .Append(ScaleTo(place, size, {.seconds = 0.7f, .ease = Ease::OutElastic}));
            return;
        case Kind::Swing:
            ShakeRotation(place, {.strength = {0, 0, 24}, .vibrato = 5, .randomness = 0},
                          {.seconds = 1.2f, .delay = delay});
            return;
        case Kind::Spin:
            // Three full turns, so it rests as it began. The angle has to be added, since the
            // shortest way to -1080 degrees is no turn at all.
            TurnTo(place, {0, 0, -1080}, {.seconds = 1.8f, .ease = Ease::OutCubic, .delay = delay},
                   Turning::AddedLocalAxes);
            return;
        case Kind::Hop:
            // The target is its own position, which makes two hops on the spot.
            JumpTo(place, place.Position(), {.height = 0.5f, .count = 2}, {.seconds = 0.8f, .delay = delay});
    }
}

}  // namespace Show

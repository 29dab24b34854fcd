#pragma once

#include <map>
#include <optional>

#include "platform/objects/Behaviour.h"
#include "platform/ui/Label.h"
#include "presentation/input/ActiveGesture.h"
#include "presentation/input/InputControls.h"

namespace Fenn::Input {

// Tells presses, drags, swipes and taps from what fingers do, each by itself. At a release come, each if it
// holds: `Swiped`, `Tapped` or `DoubleTapped`, `SlowTap`, and always `Released`.
//
// Whoever begins something with one finger follows that one and ignores the others, by their `InputId`.
//
// It hears a touch before the UI does.
class GestureReader : public Behaviour {
public:
    using SwipeListeners = Listeners<const Gestures::SwipeInput&>;
    using TapListeners = Listeners<const Gestures::TapInput&>;

    SwipeListeners Pressed() { return SwipeListeners(pressed); }
    SwipeListeners PotentiallySwiped() { return SwipeListeners(potentiallySwiped); }
    SwipeListeners Dragged() { return SwipeListeners(dragged); }
    SwipeListeners Swiped() { return SwipeListeners(swiped); }
    TapListeners Tapped() { return TapListeners(tapped); }
    TapListeners DoubleTapped() { return TapListeners(doubleTapped); }
    TapListeners SlowTap() { return TapListeners(slowTap); }
    SwipeListeners Released() { return SwipeListeners(released); }

    // The finger of the present event, or of the last one, and whether it came down on the UI.
    int32_t ToldInput() const { return toldInput; }
    bool UIPressed() const { return isUIPressed; }

    // Everything that the pointer does comes through here.
    virtual void OnPoint(const PointerSample& sample);

    void OnWake() override;
    void OnDestroy() override;

protected:
    GestureReader() = default;

    // Switched off in mid-contact, it tells a release where the pointer was last.
    void EnableInput(bool enable);

    Listeners<> Back() { return Listeners<>(back); }

    float maxTapDuration = 0.2f;     // seconds
    float maxTapDrift = 5;           // pixels from the press
    float doubleTapDuration = 0.3f;  // seconds of the frame clock between two taps
    float doubleTapDistance = 40;    // pixels between the two; farther apart, it is another thing
    float slowTapDuration = 0.6f;    // seconds at least
    float maxSwipeDuration = 0.5f;   // seconds
    float minSwipeDistance = 10;     // pixels from the press, for drags as well
    float swipeDirectionSamenessThreshold = 0.6f;

private:
    struct Contact {
        Gestures::ActiveGesture gesture;
        bool isOnUI;
    };

    void PressedInput(int32_t id, const PointerSample& sample);
    void DraggedInput(int32_t id, const PointerSample& sample);
    void ReleasedInput(int32_t id, const PointerSample& sample);
    void TellOf(int32_t id, const Contact& contact);
    void TellTap(int32_t id, const Gestures::TapInput& tap);

    bool IsValidSwipe(const Gestures::ActiveGesture& gesture) const;
    bool IsValidDrag(const Gestures::ActiveGesture& gesture) const;
    bool IsValidTap(const Gestures::ActiveGesture& gesture) const;
    bool IsValidSlowTap(const Gestures::ActiveGesture& gesture) const;

    void DebugInfo(const Gestures::ActiveGesture& gesture) const;

    Ref<Label> label;  // shows the gesture in figures

    std::optional<InputControls> controls;
    std::map<int32_t, Contact> contacts;  // by finger
    int32_t toldInput = 0;
    bool isUIPressed = false;
    double lastTapTime = 0;
    int32_t lastTapId = 0;
    platform::Vector2 lastTapPlace;

    Signal<const Gestures::SwipeInput&> pressed, potentiallySwiped, dragged, swiped, released;
    Signal<const Gestures::TapInput&> tapped, doubleTapped, slowTap;
    Signal<> back;

    BOOST_DESCRIBE_CLASS(GestureReader, (Behaviour), (),
                         (maxTapDuration, maxTapDrift, doubleTapDuration, doubleTapDistance, slowTapDuration,
                          maxSwipeDuration, minSwipeDistance, swipeDirectionSamenessThreshold),
                         (label))
};

}  // namespace Fenn::Input

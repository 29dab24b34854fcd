#include "presentation/input/GestureReader.h"

#include <fmt/format.h>

#include "platform/description/Register.h"
#include "platform/runtime/Runtime.h"
#include "platform/ui/HitTest.h"

PLATFORM_REGISTER(Fenn::Input::GestureReader)

namespace Fenn::Input {

using Gestures::ActiveGesture;
using Gestures::SwipeInput;
using Gestures::TapInput;

static int32_t IdOf(const PointerSample& sample) {
    switch (sample.device) {
        case PointerDevice::Mouse:
            return Pointer::Helpers::LeftMouseInputId;
        case PointerDevice::Pen:
            return Pointer::Helpers::PenInputId;
        case PointerDevice::Touch:
            break;
    }
    return sample.id;
}

void GestureReader::OnWake() {
    controls.emplace();
    controls->Point().Add(this, &GestureReader::OnPoint);
    controls->Back().Add(this, [this] { back.Raise(); });
}

void GestureReader::OnDestroy() {
    EnableInput(false);
    controls.reset();
}

void GestureReader::EnableInput(bool enable) {
    if (controls) enable ? controls->Enable() : controls->Disable();
}

// Listeners may switch the reader off, which ends the gesture inside their call: nothing is read of it behind
// an event.
void GestureReader::OnPoint(const PointerSample& sample) {
    const int32_t id = IdOf(sample);
    if (!sample.hasContact) return ReleasedInput(id, sample);
    contacts.contains(id) ? DraggedInput(id, sample) : PressedInput(id, sample);
}

void GestureReader::TellOf(int32_t id, const Contact& contact) {
    toldInput = id;
    isUIPressed = contact.isOnUI;
    DebugInfo(contact.gesture);
}

void GestureReader::PressedInput(int32_t id, const PointerSample& sample) {
    const Contact contact = {.gesture = {id, sample.position, sample.time},
                             .isOnUI = !The<HitTest>().At(sample.position).empty()};
    contacts.emplace(id, contact);
    TellOf(id, contact);
    pressed.Raise(contact.gesture.AsSwipe());
}

void GestureReader::DraggedInput(int32_t id, const PointerSample& sample) {
    Contact& contact = contacts.at(id);
    ActiveGesture& gesture = contact.gesture;
    gesture.SubmitPoint(sample.position, sample.time);
    if (!IsValidDrag(gesture)) return DebugInfo(gesture);

    TellOf(id, contact);
    const SwipeInput swipe = gesture.AsSwipe();
    if (IsValidSwipe(gesture)) potentiallySwiped.Raise(swipe);
    dragged.Raise(swipe);
}

void GestureReader::ReleasedInput(int32_t id, const PointerSample& sample) {
    const auto held = contacts.extract(id);
    if (held.empty()) return;
    ActiveGesture& gesture = held.mapped().gesture;
    gesture.SubmitPoint(sample.position, sample.time);
    TellOf(id, held.mapped());

    const SwipeInput swipe = gesture.AsSwipe();
    if (IsValidSwipe(gesture)) swiped.Raise(swipe);
    if (IsValidTap(gesture)) TellTap(id, gesture.AsTap());
    if (IsValidSlowTap(gesture)) slowTap.Raise(gesture.AsTap());
    released.Raise(swipe);
}

void GestureReader::TellTap(int32_t id, const TapInput& tap) {
    const double now = The<Clock>().Now();
    const bool isSecond = id == lastTapId && now - lastTapTime < doubleTapDuration &&
                          Distance(lastTapPlace, tap.PressPosition) <= doubleTapDistance;
    lastTapTime = now;
    lastTapId = id;
    lastTapPlace = tap.ReleasePosition;
    (isSecond ? doubleTapped : tapped).Raise(tap);
}

bool GestureReader::IsValidSwipe(const ActiveGesture& gesture) const {
    return IsValidDrag(gesture) && gesture.Duration() <= maxSwipeDuration &&
           gesture.SwipeDirectionSameness() >= swipeDirectionSamenessThreshold;
}

bool GestureReader::IsValidDrag(const ActiveGesture& gesture) const {
    return gesture.Reach() >= minSwipeDistance;
}

bool GestureReader::IsValidTap(const ActiveGesture& gesture) const {
    return gesture.Reach() <= maxTapDrift && gesture.Duration() <= maxTapDuration;
}

bool GestureReader::IsValidSlowTap(const ActiveGesture& gesture) const {
    return gesture.Reach() <= maxTapDrift && gesture.Duration() >= slowTapDuration;
}

void GestureReader::DebugInfo(const ActiveGesture& gesture) const {
    if (!label) return;
    const SwipeInput now = gesture.AsSwipe();
    const auto place = [](Vector2 v) { return fmt::format("({:.2f}, {:.2f})", v.x, v.y); };
    label->SetText(
        fmt::format("ID: {}\nStart Position: {}\nPosition: {}\nDuration: {}\nSameness: {}\n"
                    "Travel distance: {}\nSamples: {}\nRealtime since startup: {}\n"
                    "Starting Timestamp: {}\nEnding Timestamp: {}\n",
                    now.InputId, place(now.StartPosition), place(now.EndPosition), now.SwipeDuration,
                    now.SwipeSameness, now.TravelDistance, gesture.Samples(), The<Clock>().RealNow(),
                    gesture.StartTime(), gesture.EndTime()));
}

}  // namespace Fenn::Input

/*
 * Turns mouse and touch input into fingers and passes them to the hit pointers. On each update
 * GetFinger finds or begins the finger of an index, Tell hands it on, and TryNullFinger drops it
 * once it is released. That order matters: a finger dropped before Tell would never have its
 * release handled.
 */
#include "colouring/painting/LxPointer.h"

#include "colouring/painting/LxPaintableManager.h"
#include "platform/base/Maths.h"
#include "platform/pointer/Keys.h"
#include "platform/pointer/Pointer.h"

PLATFORM_REGISTER(Smearcore::LxHitPointers)
PLATFORM_REGISTER(Smearcore::LxPointer)
PLATFORM_REGISTER(Smearcore::LxPointerMouse)
PLATFORM_REGISTER(Smearcore::LxPointerPen)
PLATFORM_REGISTER(Smearcore::LxPointerTouch)

namespace Smearcore {

void LxHitPointers::HandleFingerUpdate(const Finger& finger, bool, bool up) {
    if (up) HandleFingerUp(finger);
    LxPaintableManager::MarkActivelyPainting();
}

float LxPointer::MinMovementThreshold() { return 2 * LxInputManager::ScaleFactor(); }

void LxPointer::OnEnable() { cachedHitPointers = Object().Find<LxHitPointers>(); }

// A later touch of the same number is another finger.
void LxPointer::OnDisable() {
    while (!fingers.empty()) TryNullFinger(fingers.back()->Index);
}

// Nothing is passed on while the hit pointers are out of service, but TryNullFinger still breaks
// their fingers then.
void LxPointer::Tell(const LxHitPointers::Finger& finger, bool down, bool up) {
    if (cachedHitPointers && cachedHitPointers->IsInService())
        cachedHitPointers->HandleFingerUpdate(finger, down, up);
}

bool LxPointer::GetFinger(int index, Vector2 position, float pressure, bool set,
                          LxHitPointers::Finger& finger) {
    const auto known = std::ranges::find(fingers, index, &LxInputManager::Finger::Index);
    if (known == fingers.end()) {
        finger = std::make_shared<LxInputManager::Finger>();
        // Asked only when a finger begins; moving on or off the GUI later doesn't ask again.
        const bool isOverGui =
            cachedHitPointers && LxInputManager::PointOverGui(position, cachedHitPointers->GuiLayers());
        finger->Begin(index, position, pressure, set, isOverGui);
        fingers.push_back(finger);
        return true;
    }
    finger = *known;
    // Measured before StepFinger moves the finger. A release this close leaves the finger's own Up
    // false; the hit pointers learn of it from the flag given to Tell.
    const bool staysClose = Distance(finger->ScreenPosition, position) <= MinMovementThreshold();
    StepFinger(*finger, position, pressure, set || staysClose);
    return false;
}

// Smooths the path and ignores jitter below the threshold. With a threshold of 2, a finger at 100
// whose target stays at 200 goes to 130, 151, 165.7 and so on, and rests once it is less than 2
// away.
void LxPointer::StepFinger(LxInputManager::Finger& finger, Vector2 screenPosition, float pressure,
                           bool set) const {
    constexpr float following = 0.3f;  // of the way, each frame
    finger.ShiftHistory();
    if (Distance(finger.ScreenPosition, screenPosition) >= MinMovementThreshold())
        finger.ScreenPosition = Lerp(finger.ScreenPosition, screenPosition, following);
    finger.Up = !set;
    finger.Pressure = pressure;
}

bool LxPointer::TryNullFinger(int index) {
    const auto known = std::ranges::find(fingers, index, &LxInputManager::Finger::Index);
    if (known == fingers.end()) return false;
    // Holds the finger alive past the erase, which also makes the iterator invalid.
    const LxHitPointers::Finger finger = *known;
    fingers.erase(known);
    if (cachedHitPointers) cachedHitPointers->BreakFinger(finger);
    return true;
}

void LxPointerTouch::OnUpdate() {
    for (const Touch& touch : The<Pointer>().Touches()) {
        const Vector2 position = touch.position + Vector2{0, offset * LxInputManager::ScaleFactor()};
        LxHitPointers::Finger finger;
        // A touch first seen when already released is still new here, so it is told as down and up
        // in one update.
        const bool isNew = GetFinger(touch.id, position, touch.pressure, touch.IsHeld(), finger);
        Tell(finger, isNew, !touch.IsHeld());
        if (!touch.IsHeld()) TryNullFinger(touch.id);
    }
}

bool LxPointerMouse::TryAddKey(const std::string& key) {
    if (std::ranges::find(keys, key) != keys.end()) return false;
    keys.push_back(key);
    return true;
}

void LxPointerMouse::OnDisable() {
    LxPointer::OnDisable();
    // Otherwise the first update after enabling would take the old press for one just released and
    // paint.
    oldHeld = false;
}

void LxPointerMouse::OnUpdate() {
    const Pointer& pointer = The<Pointer>();
    const bool isHeld = pointer.HasMouse() && std::ranges::any_of(keys, [](const std::string& key) {
                            return The<Keys>().Get(key).IsHeld();
                        });
    // The frame after a press still paints, so that the release is told with up set. If the mouse
    // itself disappears, no release is told and the finger is only broken below.
    const bool paints = pointer.HasMouse() && (isHeld || oldHeld);
    LxHitPointers::Finger finger;
    if (paints) {
        const bool isNew = GetFinger(paintFinger, pointer.MousePosition(), 1, true, finger);
        Tell(finger, isNew, !isHeld);
    } else if (pointer.HasMouse() && preview) {
        GetFinger(hoverFinger, pointer.MousePosition(), 1, true, finger);
        Tell(finger, false, false);
    }
    if (!isHeld) TryNullFinger(paintFinger);  // at once, as the next press may come in the next frame
    // Painting ends the hover, which begins anew in the frame after the release.
    if (paints || !preview || !pointer.HasMouse()) TryNullFinger(hoverFinger);
    oldHeld = isHeld;
}

}  // namespace Smearcore

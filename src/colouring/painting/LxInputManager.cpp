/*
 * Turns touches and the mouse into a list of fingers at each update and raises signals as they
 * begin, move and end. The list and signals sit in shared state, so the static calls need no
 * instance, but only a component's OnUpdate refreshes them. An update drops the fingers that had
 * ended, marks the others as ended, and lets AddFinger lift that mark from those still held.
 * Signals follow once the whole list is current.
 */
#include "colouring/painting/LxInputManager.h"

#include "platform/base/Maths.h"
#include "platform/pointer/Pointer.h"
#include "platform/ui/HitTest.h"

PLATFORM_REGISTER(LX::Common::LxInputManager)

namespace LX::Common {

// The curve runs from the position two frames back to the last one, with the outer two shaping it.
// In the final frame no later call can catch up, so a straight line goes all the way to the
// current position.
Vector2 LxInputManager::Finger::GetSmoothScreenPosition(float t) const {
    if (Up) return Lerp(ScreenPositionOldOld, ScreenPosition, t);
    return CatmullRom(ScreenPositionOldOldOld, ScreenPositionOldOld, ScreenPositionOld, ScreenPosition, t)
        .XY();
}

// Measures the same stretch that GetSmoothScreenPosition covers, end to end: from (0, 0) to (3, 4)
// it is 5.
float LxInputManager::Finger::SmoothScreenPositionDelta() const {
    return Distance(ScreenPositionOldOld, Up ? ScreenPosition : ScreenPositionOld);
}

void LxInputManager::Finger::Begin(int index, Vector2 screenPosition, float pressure, bool set,
                                   bool overGui) {
    Index = index;
    Pressure = pressure;
    Down = true;
    // A touch that is not held when first seen begins and ends in the same update.
    Up = !set;
    Age = 0;
    StartedOverGui = overGui;
    StartScreenPosition = ScreenPosition = screenPosition;
    // With a full history of the start position, the first curve does not sweep in from (0, 0).
    ScreenPositionOld = ScreenPositionOldOld = ScreenPositionOldOldOld = screenPosition;
}

void LxInputManager::Finger::ShiftHistory() {
    Down = false;
    Age += The<Clock>().Delta();
    // Oldest first, or values would be overwritten before they move: 1, 2, 3, 4 becomes 2, 3, 4,
    // 4, and the caller then sets the newest.
    ScreenPositionOldOldOld = ScreenPositionOldOld;
    ScreenPositionOldOld = ScreenPositionOld;
    ScreenPositionOld = ScreenPosition;
}

Listeners<LxInputManager::Finger&> LxInputManager::OnFingerDown() { return Listeners(The<State>().down); }
Listeners<LxInputManager::Finger&> LxInputManager::OnFingerUpdate() { return Listeners(The<State>().update); }
Listeners<LxInputManager::Finger&> LxInputManager::OnFingerUp() { return Listeners(The<State>().up); }

LxInputManager::Fingers LxInputManager::GetFingers(bool ignoreStartedOverGui, bool ignoreHover) {
    // A copy of the list, so filtering leaves the shared one whole; the fingers themselves are
    // shared.
    Fingers wanted = The<State>().fingers;
    std::erase_if(wanted, [&](const std::shared_ptr<Finger>& finger) {
        return (ignoreStartedOverGui && finger->StartedOverGui) ||
               (ignoreHover && finger->Index == HOVER_FINGER_INDEX);
    });
    return wanted;
}

void LxInputManager::EnsureThisComponentExists() {
    if (!The<World>().Find<LxInputManager>())
        The<World>().Make("LxInputManager")->AddComponent<LxInputManager>();
}

float LxInputManager::ScaleFactor() {
    const float dotsPerInch = The<Facts>().dotsPerInch;
    // 160 dots give 1.25, while 100 would give 2 and is held at 1.5. An unknown density counts
    // like 300 dots.
    return dotsPerInch > 0 ? std::clamp(200 / dotsPerInch, 0.5f, 1.5f) : 2.0f / 3;
}

std::vector<Ref<SceneObject>> LxInputManager::RaycastGui(Vector2 screenPosition, LayerMask guiLayers) {
    return The<HitTest>().At(screenPosition, guiLayers);
}
bool LxInputManager::PointOverGui(Vector2 screenPosition, LayerMask guiLayers) {
    return !RaycastGui(screenPosition, guiLayers).empty();
}

void LxInputManager::OnUpdate() {
    Fingers& fingers = The<State>().fingers;
    // Ended fingers stay listed until the next update, so GetFingers can still show them with Up
    // set.
    std::erase_if(fingers, [](const std::shared_ptr<Finger>& finger) { return finger->Up; });
    for (const std::shared_ptr<Finger>& finger : fingers) finger->Up = true;

    const Pointer& pointer = The<Pointer>();
    for (const Touch& touch : pointer.Touches())
        AddFinger(touch.id, touch.position, touch.pressure, touch.IsHeld());
    // The mouse counts only while there are no touches.
    if (pointer.Touches().empty() && pointer.HasMouse()) {
        AddFinger(HOVER_FINGER_INDEX, pointer.MousePosition(), 0, true);
        bool isHeld = false, wentUp = false;
        for (int button = 0; button < Pointer::mouseButtonCount; ++button) {
            isHeld |= pointer.MouseButton(button).IsHeld();
            wentUp |= pointer.MouseButton(button).WentUp();
        }
        // The frame of release still adds the finger, so that its last position is recorded.
        if (isHeld || wentUp) AddFinger(MOUSE_FINGER_INDEX, pointer.MousePosition(), 1, isHeld);
    }

    State& state = The<State>();
    // Goes through a copy, which keeps the loop and its fingers valid if a listener causes the
    // list to change.
    for (const std::shared_ptr<Finger>& finger : Fingers(fingers)) {
        if (finger->Down) state.down.Raise(*finger);
        state.update.Raise(*finger);
        if (finger->Up) state.up.Raise(*finger);
    }
}

void LxInputManager::AddFinger(int index, Vector2 screenPosition, float pressure, bool set) {
    Fingers& fingers = The<State>().fingers;
    const auto known = std::ranges::find(fingers, index, &Finger::Index);
    // The interface is tested only for a new finger, so StartedOverGui holds for the whole touch,
    // wherever it moves.
    if (known == fingers.end()) {
        fingers.push_back(std::make_shared<Finger>());
        return fingers.back()->Begin(index, screenPosition, pressure, set,
                                     PointOverGui(screenPosition, guiLayers));
    }
    Finger& finger = **known;
    finger.ShiftHistory();
    finger.ScreenPosition = screenPosition;
    finger.Pressure = pressure;
    finger.Up = !set;
}

}  // namespace LX::Common

/*
 * Gathers mouse and fingers into a state that holds still for a frame. Buttons come from the
 * window's events, fingers and the mouse's position from the samples of PointerStream. Buttons and
 * fingers are queued in a Press each, and BeginFrame takes from these queues and builds the
 * touches anew, whereas the mouse's position changes as soon as a sample arrives.
 */
#include "platform/pointer/Pointer.h"

#include <algorithm>

#include <SDL.h>

#include "platform/runtime/Runtime.h"
#include "platform/window/Window.h"

namespace platform {

Pointer::Pointer() {
    The<Window>().Received().Add([this](const SDL_Event& event) { Take(event); });
    The<PointerStream>().Told().Add([this](const PointerSample& sample) { Take(sample); });
    The<Phases>().At(Phase::Events).Add([this] { BeginFrame(); });
    The<Notices>().FocusChanged().Add([this](bool) { ReleaseMouse(); });
    The<Notices>().PauseChanged().Add([this](bool) { ReleaseMouse(); });
}

// The system counts left, middle, right; all others count left, right, middle.
static size_t NumberOf(uint8_t button) {
    // The system's 3, the right button, gives numbers[2], which is 1. A button beyond the table
    // gives the largest size_t, which fails the range check in Take.
    constexpr size_t numbers[] = {0, 2, 1, 3, 4};
    return button >= 1 && button <= std::size(numbers) ? numbers[button - 1] : size_t(-1);
}

void Pointer::Take(const SDL_Event& event) {
    const bool isButton = event.type == SDL_MOUSEBUTTONDOWN || event.type == SDL_MOUSEBUTTONUP;
    hasMouse |= isButton || event.type == SDL_MOUSEMOTION;
    if (!isButton) return;
    const size_t number = NumberOf(event.button.button);
    if (number < mouseButtons.size())
        mouseButtons[number].Take({.isDown = event.type == SDL_MOUSEBUTTONDOWN});
}

void Pointer::Take(const PointerSample& sample) {
    if (sample.device == PointerDevice::Mouse) {
        mousePosition = sample.position;
        return;
    }
    auto finger = std::ranges::find(fingers, sample.id, &Finger::id);
    // An id given again while its earlier release still waits finds the old entry, and the new
    // press queues up behind that release.
    if (finger == fingers.end()) finger = fingers.insert(fingers.end(), {.id = sample.id, .press = {}});
    finger->press.Take({sample.hasContact, sample.position, sample.pressure.value_or(1)});
}

void Pointer::ReleaseMouse() {
    for (Press& button : mouseButtons) button.Take({.isDown = false});
}

static Touch::Phase PhaseOf(bool wentDown, bool wentUp, bool hasMoved) {
    // Press shows one change a frame, so the first two are never both true; either of them hides a
    // move.
    if (wentDown) return Touch::Phase::Began;
    if (wentUp) return Touch::Phase::Ended;
    return hasMoved ? Touch::Phase::Moved : Touch::Phase::Resting;
}

void Pointer::BeginFrame() {
    for (Press& button : mouseButtons) button.BeginFrame();

    touches.clear();
    for (Finger& finger : fingers) {
        Press& press = finger.press;
        press.BeginFrame();
        // The frame that shows the release still lists the finger, as Ended. A tap that began and
        // ended between two frames is Began in the first, Ended in the second and gone in the
        // third.
        if (!press.isHeld && !press.wentUp) continue;
        touches.push_back({.id = finger.id,
                           .position = press.position,
                           .pressure = press.pressure,
                           .phase = PhaseOf(press.wentDown, press.wentUp, press.hasMoved)});
    }
    std::erase_if(fingers, [](const Finger& finger) {
        return !finger.press.isHeld && !finger.press.wentUp && finger.press.coming.empty();
    });
}

}  // namespace platform

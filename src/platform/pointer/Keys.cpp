/*
 * Turns keyboard events into a Press for each scancode and sums up keys, mouse buttons and fingers
 * in one more. Take only queues changes; BeginFrame, in the Events phase, lets each Press show
 * what is next and then joins them. It reads what Pointer shows in the same frame, so Pointer's
 * handler has to run first.
 */
#include "platform/pointer/Keys.h"

#include <SDL.h>

#include "platform/base/Errors.h"
#include "platform/runtime/Runtime.h"
#include "platform/window/Window.h"

namespace platform {

Keys::Keys() {
    The<Pointer>();  // begins its frame before this does
    The<Window>().Received().Add([this](const SDL_Event& event) { Take(event); });
    The<Phases>().At(Phase::Events).Add([this] { BeginFrame(); });
    The<Notices>().FocusChanged().Add([this](bool) { ReleaseAll(); });
    The<Notices>().PauseChanged().Add([this](bool) { ReleaseAll(); });
}

const Press& Keys::Get(std::string_view name) const {
    constexpr std::string_view mouse = "Mouse";
    // Exactly one character may follow: "Mouse3" gives button 3, while "Mouse7" is out of range,
    // goes on as the name of a key and ends in the error.
    if (name.size() == mouse.size() + 1 && name.starts_with(mouse)) {
        const int button = name.back() - '0';
        if (button >= 0 && button < Pointer::mouseButtonCount) return The<Pointer>().MouseButton(button);
    }
    const SDL_Scancode code = SDL_GetScancodeFromName(std::string(name).c_str());
    if (code == SDL_SCANCODE_UNKNOWN) throw ArgumentError("There is no key '" + std::string(name) + "'.");
    // Shared by all keys that were never pressed, so that asking adds nothing to the map.
    static const Press untouched;
    const auto found = keys.find(code);
    return found == keys.end() ? untouched : found->second;
}

void Keys::Take(const SDL_Event& event) {
    if (event.type != SDL_KEYDOWN && event.type != SDL_KEYUP) return;
    keys[event.key.keysym.scancode].Take({.isDown = event.type == SDL_KEYDOWN});
}

void Keys::ReleaseAll() {
    // A key let go while another window has the focus sends no event here and would stay held.
    for (auto& [code, key] : keys) key.Take({.isDown = false});
}

void Keys::BeginFrame() {
    any = {};
    for (auto& [code, key] : keys) {
        key.BeginFrame();
        any.Join(key);
    }
    const Pointer& pointer = The<Pointer>();
    for (int button = 0; button < Pointer::mouseButtonCount; ++button) any.Join(pointer.MouseButton(button));
    const double now = The<Clock>().RealNow();
    for (const Touch& touch : pointer.Touches()) {
        // Ids are given again, and try_emplace keeps an old entry, so a new finger would take over
        // the rest of an earlier one.
        if (touch.phase == Touch::Phase::Began) stays.erase(touch.id);
        Stay& stay = stays.try_emplace(touch.id, touch.position, now).first->second;
        stay.Take(touch.position, now);
        Press finger;
        finger.isHeld = touch.IsHeld() && !stay.IsRest();
        finger.wentDown = touch.phase == Touch::Phase::Began;
        finger.wentUp = touch.phase == Touch::Phase::Ended;
        any.Join(finger);
    }
}

}  // namespace platform

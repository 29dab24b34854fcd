#pragma once

#include <string_view>
#include <unordered_map>

#include "platform/pointer/Pointer.h"
#include "platform/pointer/Stay.h"

union SDL_Event;

namespace platform {

// The keyboard for those who look at it once a frame: The<Keys>().
class Keys {
public:
    Keys();

    // "A", "Space", "Left", "Escape" and so on, or a mouse button, "Mouse0" to "Mouse4". Throws an
    // `ArgumentError` when there is no such key.
    const Press& Get(std::string_view name) const;

    // Any key, mouse button or finger, but no hand that only rests on the screen.
    const Press& Any() const { return any; }

private:
    void Take(const SDL_Event& event);
    void BeginFrame();
    void ReleaseAll();

    std::unordered_map<int, Press> keys;  // those pressed at least once, by the system's number
    Press any;
    std::unordered_map<int32_t, Stay> stays;  // by finger
};

}  // namespace platform

#pragma once

#include <string>
#include <string_view>
#include <unordered_map>

#include "platform/pointer/Press.h"

namespace platform {

// The keyboard for those who look at it once a frame: The<Keys>().
class Keys {
public:
    Keys();

    // "A", "Space", "Left", "Escape", … as the keys are called, or a mouse button: "Mouse0" to "Mouse4".
    const Press& Get(std::string_view name) const;

    // Any key, mouse button or finger.
    const Press& Any() const { return any; }

private:
    std::unordered_map<int, Press> keys;  // by scan code
    Press any;
};

}  // namespace platform

#pragma once

#include <limits>
#include <span>
#include <string_view>
#include <vector>

#include "platform/pointer/PointerStream.h"

namespace Fenn::Input {

// Something that can be done with the devices, and the controls that do it.
struct InputAction {
    enum class Kind { Value, Button, PassThrough };

    std::string_view map;
    std::string_view name;
    Kind kind;
    std::vector<std::string_view> controls;
};

// A reader's own access to the devices. Everything is switched on and off together; "point" and "Back" are
// heard here, all other actions only stand in the table.
class InputControls {
public:
    static std::span<const InputAction> Actions();

    bool IsEnabled() const { return pointer.IsEnabled(); }
    void Enable() { pointer.SetEnabled(true); }
    void Disable() { pointer.SetEnabled(false); }

    Listeners<const PointerSample&> Point() { return pointer.Sampled(); }
    Listeners<> Back() { return pointer.BackPressed(); }

private:
    PointerReader pointer;
};

namespace Pointer::Helpers {

// What stands for the pointers that are no fingers. Fingers keep their touch id, from 1 on.
constexpr int32_t LeftMouseInputId = -1;
constexpr int32_t RightMouseInputId = -2;
constexpr int32_t MiddleMouseInputId = -3;
constexpr int32_t PenInputId = std::numeric_limits<int32_t>::min();

}  // namespace Pointer::Helpers

}  // namespace Fenn::Input

namespace Olm_Core::EnvCore::Input {

using InputControl = Fenn::Input::InputControls;

namespace Pointer::Helpers {
using namespace Fenn::Input::Pointer::Helpers;
}

}  // namespace Olm_Core::EnvCore::Input

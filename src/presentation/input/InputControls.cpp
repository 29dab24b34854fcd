#include "presentation/input/InputControls.h"

namespace Fenn::Input {

std::span<const InputAction> InputControls::Actions() {
    using enum InputAction::Kind;
    static const std::vector<InputAction> actions = {
        {"Pointer", "point", Value, {"Mouse", "Pen", "First finger"}},
        {"Gameplay", "MoveCamera", Button, {"A", "D", "Left", "Right"}},
        {"UI", "Navigate", PassThrough, {"W", "A", "S", "D", "Up", "Left", "Down", "Right"}},
        {"UI", "Submit", Button, {"Return"}},
        {"UI", "Cancel", Button, {"Escape"}},
        {"UI", "Point", PassThrough, {"Mouse", "Pen", "Every finger"}},
        {"UI", "Click", PassThrough, {"Left mouse button", "Pen", "Every finger"}},
        {"UI", "ScrollWheel", PassThrough, {"Mouse wheel"}},
        {"UI", "MiddleClick", PassThrough, {"Middle mouse button"}},
        {"UI", "RightClick", PassThrough, {"Right mouse button"}},
        {"UI", "TrackedDevicePosition", PassThrough, {}},
        {"UI", "TrackedDeviceOrientation", PassThrough, {}},
        {"UI", "Back", Button, {"Escape"}},
    };
    return actions;
}

}  // namespace Fenn::Input

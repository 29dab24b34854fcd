#include "sticker_sandbox/props/ToggleChildren.h"

PLATFORM_REGISTER(Fenn::Sandbox::Interactables::ToggleChildren)

namespace Fenn::Sandbox::Interactables {

void ToggleChildren::SetActive(bool isActive) {
    active = isActive;
    for (const auto& child : Object().Children()) child->SetActive(isActive);
}

}  // namespace Fenn::Sandbox::Interactables

#include "sticker_sandbox/props/ToggleVisible.h"

PLATFORM_REGISTER(Varrow::Tindle::Sandbox::Interactables::ToggleVisible)

namespace Varrow::Tindle::Sandbox::Interactables {

void ToggleVisible::Show(bool visible) {
    if (sceneObjectToHide) sceneObjectToHide->SetActive(visible);
}

void ToggleVisible::ToggleShow() {
    if (sceneObjectToHide && !HasMoved()) Show(!sceneObjectToHide->IsSwitchedOn());
}

void ToggleVisible::ToggleSceneObjectVisibleIfMoved(bool visible) {
    if (HasMoved()) Show(visible);
}

}  // namespace Varrow::Tindle::Sandbox::Interactables

#include "sticker_sandbox/props/TimedToggles.h"

PLATFORM_REGISTER(Varrow::Tindle::Sandbox::ToggleActiveOverTime)
PLATFORM_REGISTER(Varrow::Tindle::Sandbox::ToggleComponentOverTime)

namespace Varrow::Tindle::Sandbox {

void ToggleActiveOverTime::OnUpdate() {
    if (!isActive) return;
    timer += The<Clock>().Delta();
    if (timer >= timeToDeactivate) DeactivateSceneObject();
}

void ToggleActiveOverTime::ActivateSceneObject() {
    timer = 0;
    isActive = true;
    Object().SetActive(true);
}

void ToggleActiveOverTime::DeactivateSceneObject() {
    isActive = false;
    Object().SetActive(false);
}

void ToggleComponentOverTime::OnWake() {
    if (startActive) Toggle(true);
}

void ToggleComponentOverTime::OnUpdate() {
    if (!componentToToggle || !componentToToggle->IsEnabled()) return;
    timer += The<Clock>().Delta();
    if (timer >= timeToDeactivate) Toggle(false);
}

void ToggleComponentOverTime::Toggle(bool active) {
    if (!componentToToggle) return;
    componentToToggle->SetEnabled(active);
    timer = 0;
}

void ToggleComponentOverTime::ToggleActivation() {
    if (componentToToggle) Toggle(!componentToToggle->IsEnabled());
}

}  // namespace Varrow::Tindle::Sandbox

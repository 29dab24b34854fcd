#include "sticker_sandbox/scene/AnimatedProps.h"

PLATFORM_REGISTER(Fenn::Sandbox::Drawer)
PLATFORM_REGISTER(Fenn::Sandbox::SequentialAnimationActivator)

namespace Fenn::Sandbox {

static constexpr AnimatorId OpenParam = "Open";
static constexpr AnimatorId CloseParam = "Close";

void Drawer::OnWake() {
    animator = Object().Find<Animator>();
    ignore = ignoreFirstToggle;
}

void Drawer::ToggleDrawer() {
    if (!animator || std::exchange(ignore, false)) return;
    DisableAnimations();
    open = !open;
    animator->SetBool(open ? OpenParam : CloseParam, true);
}

void Drawer::DisableAnimations() {
    animator->SetBool(OpenParam, false);
    animator->SetBool(CloseParam, false);
}

void SequentialAnimationActivator::OnStart() {
    if (!animator) Log::Error("No Animator assigned!");
    if (triggerNames.empty()) Log::Error("No trigger names assigned!");
}

void SequentialAnimationActivator::CycleState() {
    if (!animator || triggerNames.empty()) return;
    for (const std::string& trigger : triggerNames) animator->ResetTrigger(trigger);
    animator->SetTrigger(triggerNames[currentIndex]);
    currentIndex = (currentIndex + 1) % triggerNames.size();
}

}  // namespace Fenn::Sandbox

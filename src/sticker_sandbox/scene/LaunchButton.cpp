#include "sticker_sandbox/scene/LaunchButton.h"

PLATFORM_REGISTER(Fenn::Sandbox::Interactables::LaunchButton)

namespace Fenn::Sandbox::Interactables {

void LaunchButton::OnStart() {
    interactiveCollider->SetTrigger(true);
    interactiveCollider->SetEnabled(!startDisabled);
    UpdateSprite();
}

void LaunchButton::Toggle() {
    interactiveCollider->SetEnabled(!interactiveCollider->IsEnabled());
    UpdateSprite();
}

void LaunchButton::UpdateSprite() {
    spriteRenderer->SetSprite(interactiveCollider->IsEnabled() ? enabledSprite : disabledSprite);
}

}  // namespace Fenn::Sandbox::Interactables

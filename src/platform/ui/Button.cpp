/*
 * Passes pointer clicks on to the listeners from the data and then to those added in code, unless
 * the button, an enabled group above it or the pause after the last accepted click forbids it.
 */
#include "platform/ui/Button.h"

#include "platform/description/Register.h"
#include "platform/runtime/Runtime.h"
#include "platform/ui/CanvasGroup.h"

PLATFORM_REGISTER(platform::Button)

namespace platform {

bool Button::IsInteractable() const {
    if (!interactable) return false;
    for (const SceneObject* object = &Object(); object; object = object->Parent())
        if (const Ref<CanvasGroup> group = object->Find<CanvasGroup>())
            if (group->IsEnabled() && !group->IsInteractable()) return false;
    return true;
}

void Button::Click() {
    clicked.Raise();
    listeners.Raise();
}

void Button::OnPointerClick(PointerEvent&) {
    const double now = The<Clock>().RealNow();
    // With a pause of 0.3, clicks at 1.0 and 1.2 count once; the refused one does not prolong the
    // pause, so 1.35 counts.
    if (!IsInteractable() || now - lastClick < pause) return;
    lastClick = now;
    Click();
}

}  // namespace platform

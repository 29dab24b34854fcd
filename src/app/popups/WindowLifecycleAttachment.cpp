/*
 * Raises scene events when the window begins to show or close, and returns an empty task, adding
 * no wait of its own.
 */
#include "app/popups/WindowLifecycleAttachment.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(Olm_Core::UI::WindowLifecycleAttachment)
PLATFORM_REGISTER(Olm_Core::UI::ActivityWindow)

namespace Olm_Core::UI {

Task<> WindowLifecycleAttachment::Closing(CancellationToken) {
    OnWindowClosing.Raise();
    return {};
}

Task<> WindowLifecycleAttachment::Showing(CancellationToken) {
    OnWindowOpening.Raise();
    return {};
}

}  // namespace Olm_Core::UI

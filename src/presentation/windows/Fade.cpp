#include "presentation/windows/Fade.h"

#include "platform/description/Register.h"
#include "platform/motion/Tween.h"

PLATFORM_REGISTER(Olm_Core::UI::Fade)

namespace Olm_Core::UI {

Task<> Fade::Showing(CancellationToken cancellation) {
    Object().SetActive(true);
    if (panel) {
        panel->SetLocalScale({0.8f, 0.8f, 1});
        ScaleTo(*panel, {1, 1, 1}, {.seconds = 0.35f, .ease = Ease::OutBack});
    }
    return FadeTo(*group, 1, {.seconds = seconds}).Ended(cancellation);
}

Task<> Fade::Closing(CancellationToken cancellation) {
    return FadeTo(*group, 0, {.seconds = seconds}).Ended(cancellation);
}

}  // namespace Olm_Core::UI

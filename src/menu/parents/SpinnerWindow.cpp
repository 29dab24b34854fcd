#include "menu/parents/SpinnerWindow.h"

PLATFORM_REGISTER(Varrow::Tindle::Windows::SpinnerWindow)

namespace Varrow::Tindle::Windows {

Task<> SpinnerWindow::Showing(CancellationToken cancellation) {
    tween.Kill();
    targetTransform->SetLocalRotation({});
    tween = TurnTo(*targetTransform, axis * 360, {.seconds = duration, .rounds = endless}, Turning::Full);
    Detach(tween.Ended(cancellation));  // a cancelled token stops it
    return Window::Showing(std::move(cancellation));
}

Task<> SpinnerWindow::Closing(CancellationToken cancellation) {
    tween.Kill();
    return Window::Closing(std::move(cancellation));
}

}  // namespace Varrow::Tindle::Windows

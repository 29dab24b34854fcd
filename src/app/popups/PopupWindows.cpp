/*
 * Connects the popups' shared close button to closing them and logs each showing.
 */
#include "app/popups/PopupWindows.h"

#include "platform/base/Log.h"
#include "platform/description/Register.h"

PLATFORM_REGISTER(Varrow::Tindle::Windows::BasePopupWindow)
PLATFORM_REGISTER(Varrow::Tindle::Windows::InternetConnectionPopupWindow)
PLATFORM_REGISTER(Varrow::Tindle::Windows::MinimumVersionPopupWindow)
PLATFORM_REGISTER(Varrow::Tindle::Windows::RecommendVersionPopupWindow)

namespace Varrow::Tindle::Windows {

void BasePopupWindow::OnCreate() {
    Window::OnCreate();
    // A popup without a close button gets no listener and has to be closed by code.
    if (_closeButton) Hear(_closeButton->Clicked(), &BasePopupWindow::OnCloseButtonClicked);
}

Task<> BasePopupWindow::Showing(CancellationToken cancellation) {
    Log::Info("[BasePopupWindow] Showing called " + Name());
    return Window::Showing(std::move(cancellation));
}

void BasePopupWindow::OnCloseButtonClicked() {
    // A click on a window that is not open does nothing.
    if (IsOpen()) Detach(Close());
}

}  // namespace Varrow::Tindle::Windows

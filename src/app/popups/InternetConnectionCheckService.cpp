/*
 * Answers whether there is a network and, if the caller wants it, brings up a popup when there is
 * none. The answer comes from the status provider, the popup from the window manager, and
 * _isShowing keeps requests from piling up popups.
 */
#include "app/popups/InternetConnectionCheckService.h"

#include "app/popups/PopupWindows.h"
#include "platform/base/Log.h"

namespace Varrow::Tindle::Services {

using Windows::InternetConnectionPopupWindow;

InternetConnectionCheckService::InternetConnectionCheckService(
    Ref<Olm_Core::UI::WindowManager> windowManager,
    Ref<IInternetConnectionStatusProvider> internetConnectionStatusProvider)
    : _windowManager(std::move(windowManager)),
      _internetConnectionStatusProvider(std::move(internetConnectionStatusProvider)) {
    Detach(_windowManager->PreLoad<InternetConnectionPopupWindow>());
}

Task<bool> InternetConnectionCheckService::IsDeviceConnected(WhenOffline whenOffline) {
    Log::Info("[InternetConnectionCheckService] Checking internet connection...");
    const bool isConnected = co_await _internetConnectionStatusProvider->IsConnectedToInternet();
    Log::Info(fmt::format("[InternetConnectionCheckService] Checked internet connection status = {}",
                          isConnected ? "True" : "False"));
    // The popup is started and not awaited, so the caller has the answer while it is still on the
    // screen.
    if (!isConnected && whenOffline == WhenOffline::ShowPopup) ShowInternetConnectionRequirementPopup();
    co_return isConnected;
}

void InternetConnectionCheckService::ShowInternetConnectionRequirementPopup() {
    if (!_isShowing) Detach(GuardShowing());
}

Task<> InternetConnectionCheckService::GuardShowing() {
    _isShowing = true;
    const Task<> showing = ShowPopup();
    // Success and failure both get past this point, so a popup that could not be opened does not
    // block the later ones.
    co_await WhenEnded(showing);
    _isShowing = false;
    co_await showing;
}

Task<> InternetConnectionCheckService::ShowPopup() {
    const auto popup = co_await _windowManager->OpenAsync<InternetConnectionPopupWindow>();
    co_await popup->Show();
}

}  // namespace Varrow::Tindle::Services

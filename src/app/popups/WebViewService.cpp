/*
 * Opens a web view window through the window manager, keeps it as the current one, and lets others
 * wait for it or close it.
 */
#include "app/popups/WebViewService.h"

namespace Olm_Core::EnvCore::WebView {

Task<WebViewCompletionStatus> WebViewService::ShowWebView(std::string url, platform::WebView::Toolbar toolbar,
                                                          CancellationToken token) {
    const Ref<WebViewWindow> window = co_await _windowManager->OpenAsync<WebViewWindow>({}, token);
    // Kept before Show is awaited, so that HideWebView can already reach the window.
    _webViewWindow = window;
    co_await window->Show(token);
    co_return co_await window->OpenWebPageAsync(std::move(url), toolbar, token);
}

Task<> WebViewService::WaitForCurrentWebViewClosed(CancellationToken token) {
    return _webViewWindow ? _webViewWindow->WaitUntilClosed(std::move(token)) : Task<>();
}

void WebViewService::HideWebView() {
    // Emptied before closing begins, so a second call finds nothing to close.
    if (const auto window = std::exchange(_webViewWindow, nullptr)) Detach(window->Close());
}

}  // namespace Olm_Core::EnvCore::WebView

/*
 * Declares the service that holds one current web view window, set by ShowWebView and cleared by
 * HideWebView.
 */
#pragma once

#include "app/popups/WebViewWindow.h"
#include "presentation/windows/WindowManager.h"

namespace Olm_Core::EnvCore::WebView {

class WebViewService : public IWebViewService, public Living {
public:
    explicit WebViewService(Ref<UI::WindowManager> windowManager)
        : _windowManager(std::move(windowManager)) {}

    // The reference is cleared only by HideWebView, so the window itself is also asked whether it
    // is open.
    bool IsWebViewOpen() const override { return _webViewWindow && _webViewWindow->IsOpen(); }
    Task<WebViewCompletionStatus> ShowWebView(std::string url, platform::WebView::Toolbar toolbar,
                                              CancellationToken token) override;
    Task<> WaitForCurrentWebViewClosed(CancellationToken token) override;
    void HideWebView() override;

private:
    Ref<UI::WindowManager> _windowManager;
    Ref<WebViewWindow> _webViewWindow;
};

}  // namespace Olm_Core::EnvCore::WebView

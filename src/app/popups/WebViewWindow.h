#pragma once

#include "backend/olm_core/IWebViewService.h"
#include "presentation/windows/Window.h"

namespace Olm_Core::EnvCore::WebView {

// Holds a web page while it is shown, a new one each time.
class WebViewWindow : public UI::Window {
public:
    Task<WebViewCompletionStatus> OpenWebPageAsync(std::string url, platform::WebView::Toolbar toolbar,
                                                   CancellationToken token = {});

    // Until the player has had enough of the page, or it has gone.
    Task<> WaitUntilClosed(CancellationToken token = {});

protected:
    Task<> Closing(CancellationToken cancellation) override;
    Task<> Showing(CancellationToken cancellation) override;

private:
    void RemoveWebView();

    Ref<RectTransform> _rectTransform;  // the page lies over it
    Ref<platform::WebView> _webView;

    BOOST_DESCRIBE_CLASS(WebViewWindow, (Window), (), (), (_rectTransform))
};

}  // namespace Olm_Core::EnvCore::WebView

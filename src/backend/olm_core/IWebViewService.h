#pragma once

#include <string>

#include "platform/base/Errors.h"
#include "platform/device/WebView.h"
#include "platform/tasks/Cancellation.h"
#include "platform/tasks/Task.h"

namespace Olm_Core::EnvCore::WebView {

enum class WebViewCompletionStatus { Unknown, Completed, ClosedByUser, Failed };

// The page was left before it had served its purpose.
class WebViewClosedBeforehandException : public Error {
public:
    WebViewClosedBeforehandException() : Error("The web page was closed beforehand.") {}
};

// Shows one web page at a time within the app.
class IWebViewService {
public:
    virtual ~IWebViewService() = default;
    virtual bool IsWebViewOpen() const = 0;

    // Completes when the page is there or cannot be; it stays open until it is hidden.
    virtual Task<WebViewCompletionStatus> ShowWebView(std::string url, platform::WebView::Toolbar toolbar,
                                                      CancellationToken token = {}) = 0;
    virtual Task<> WaitForCurrentWebViewClosed(CancellationToken token = {}) = 0;
    virtual void HideWebView() = 0;
};

}  // namespace Olm_Core::EnvCore::WebView

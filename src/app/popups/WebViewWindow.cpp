/*
 * Creates a web view each time the window shows and destroys it after the window's own closing
 * step. OpenWebPageAsync needs Showing to have run, since that creates the view it loads into, and
 * turns a page result or close request into a status. WaitUntilClosed listens for the same close
 * request on its own. Both tie their wait to the view's lifetime, so destroying the view ends
 * them.
 */
#include "app/popups/WebViewWindow.h"

#include "platform/description/Register.h"
#include "platform/locales/LocalisedReference.h"

PLATFORM_REGISTER(Olm_Core::EnvCore::WebView::WebViewWindow)

namespace Olm_Core::EnvCore::WebView {

using PageEnd = platform::WebView::PageEnd;
using CloseRequest = platform::WebView::CloseRequest;

Task<> WebViewWindow::Showing(CancellationToken cancellation) {
    co_await Window::Showing(std::move(cancellation));
    RemoveWebView();
    _webView = Object().AddComponent<platform::WebView>();
    _webView->Follow(_rectTransform);
    _webView->SetDoneText(LocalisedText{"TNDLocalisationStringTable", "Cancel"}.Text());
}

Task<> WebViewWindow::Closing(CancellationToken cancellation) {
    co_await Window::Closing(std::move(cancellation));
    RemoveWebView();
}

void WebViewWindow::RemoveWebView() {
    if (const auto webView = std::exchange(_webView, nullptr)) webView->Destroy();
}

Task<WebViewCompletionStatus> WebViewWindow::OpenWebPageAsync(std::string url,
                                                              platform::WebView::Toolbar toolbar,
                                                              CancellationToken token) {
    const Ref<platform::WebView> webView = _webView;
    const CancellationSource ending({token, webView->Lifetime()});
    const CompletionSource<WebViewCompletionStatus> end;
    // Both listeners are added before Load, so a page that ends at once is not missed.
    Subscription finishing = webView->PageFinished().Add([end](const PageEnd& page) {
        // 200 to 299 counts as completed: 204 does, while 304 and 404 are failures.
        end.Complete(page.status >= 200 && page.status < 300 ? WebViewCompletionStatus::Completed
                                                             : WebViewCompletionStatus::Failed);
    });
    Subscription closing = webView->ShouldClose().Add([end](CloseRequest& request) {
        // The request is declined and only reported; RemoveWebView is what destroys the view.
        request.mayClose = false;
        end.Complete(WebViewCompletionStatus::ClosedByUser);
    });
    webView->SetToolbar(toolbar);
    webView->Load(std::move(url));
    webView->Show();

    // Stands when the wait is cancelled, so the caller gets ClosedByUser and no exception.
    WebViewCompletionStatus status = WebViewCompletionStatus::ClosedByUser;
    try {
        status = co_await end.Result().OrCancelled(ending.Token());
    } catch (const OperationCancelled&) {
    }
    finishing.End();
    closing.End();
    co_return status;
}

Task<> WebViewWindow::WaitUntilClosed(CancellationToken token) {
    const Ref<platform::WebView> webView = _webView;
    if (!webView) co_return;
    const CancellationSource ending({token, webView->Lifetime()});
    const CompletionSource<> end;
    Subscription closing = webView->ShouldClose().Add([end](CloseRequest&) { end.Complete(); });
    try {
        co_await end.Result().OrCancelled(ending.Token());
    } catch (const OperationCancelled&) {
    }
    closing.End();
    // A cancelled caller gets an exception, while a view that was destroyed counts as closed and
    // returns normally.
    token.ThrowIfCancelled();
}

}  // namespace Olm_Core::EnvCore::WebView

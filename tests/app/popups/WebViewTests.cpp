/*
 * Opens pages through IWebViewService and follows how showing, closing and waiting for the close
 * work together. Show runs the app until the page has loaded or failed, and Views counts the views
 * in the world. The page may go by the Done button or by HideWebView, and either must end the
 * waits for it.
 */
#include "app/loading/WindowsApp.h"
#include "app/popups/WebViewService.h"
#include "platform/device/Opener.h"

using namespace Olm_Core::EnvCore::WebView;
using Status = WebViewCompletionStatus;
using Toolbar = platform::WebView::Toolbar;

namespace {

struct WebViewTest : testing::Test, WindowsApp {
    WebViewTest() : WindowsApp(Content::Own) {
        project.BindInterfaces<WebViewService>();
        service = project.Resolve<IWebViewService>();
    }
    Status Show(const std::string& url) { return OutcomeOf(app, service->ShowWebView(url, Toolbar::Shown)); }
    // Inactive views count too, so one that was merely hidden would be noticed.
    auto Views() { return app.World().FindAll<platform::WebView>(Inactive::Included); }

    Ref<IWebViewService> service;
};

}  // namespace

TEST_F(WebViewTest, ShowsOnePageAtATimeAndTellsHowItEnded) {
    // With no page open the wait is over at once, and hiding is allowed.
    EXPECT_TRUE(service->WaitForCurrentWebViewClosed().IsDone());
    service->HideWebView();
    EXPECT_EQ(Show("https://example.org/page"), Status::Completed);
    app.Run(0.3);
    Picture::OfScreen().Save("page");
    EXPECT_EQ(Show("nothing"), Status::Failed);
    // A failed page leaves the view open, and it takes the earlier page's place, so one view
    // remains.
    EXPECT_TRUE(service->IsWebViewOpen());
    EXPECT_EQ(Views().size(), 1u);

    const Task<> closed = service->WaitForCurrentWebViewClosed();
    app.Run(0.2);
    EXPECT_FALSE(closed.IsDone());
    fingers.Tap("Toolbar/Done");
    app.Step();
    EXPECT_TRUE(closed.IsDone());

    service->HideWebView();
    EXPECT_FALSE(service->IsWebViewOpen());
    // The service reports closed at once, but the view itself gets some time to leave the world.
    app.Run(0.5);
    EXPECT_EQ(Views().size(), 0u);
}

TEST_F(WebViewTest, WhoeverWaitsLearnsThatThePageHasGone) {
    const CancellationSource source;
    EXPECT_EQ(Show("https://example.org/page"), Status::Completed);
    const Task<> waiting = service->WaitForCurrentWebViewClosed();
    const Task<> cancelled = service->WaitForCurrentWebViewClosed(source.Token());
    // Cancelling gives up one wait only. The page stays open and the other waiter still learns of
    // its end.
    source.Cancel();
    app.Step();
    EXPECT_EQ(cancelled.Status(), TaskStatus::Cancelled);
    service->HideWebView();
    app.Run(0.5);
    EXPECT_EQ(waiting.Status(), TaskStatus::Completed);
}

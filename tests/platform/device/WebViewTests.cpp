#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "platform/device/Opener.h"
#include "platform/device/WebView.h"
#include "platform/drawing/Display.h"
#include "platform/ui/EventSystem.h"
#include "support/Fingers.h"
#include "support/Pictures.h"
#include "support/TestApp.h"

namespace {

constexpr Colour32 cream = {255, 246, 229};

struct WebViewTest : testing::Test {
    WebViewTest() {
        The<Display>();
        app.World().Make("Events")->AddComponent<EventSystem>();
        view = app.World().Make("View")->AddComponent<WebView>();
        view->PageStarted().Add([this](const std::string& page) { story.push_back("start " + page); });
        view->PageFinished().Add([this](const WebView::PageEnd& end) {
            story.push_back("end " + std::to_string(end.status) + " " + end.address);
        });
    }

    TestApp app;
    Fingers fingers{app};
    Ref<WebView> view;
    std::vector<std::string> story;
};

}  // namespace

TEST_F(WebViewTest, TellsWhatBecomesOfAPage) {
    view->Load("https://example.org");
    EXPECT_THAT(story, testing::ElementsAre("start https://example.org"));
    app.Step();
    view->Load("ftp://example.org");
    app.Step();
    EXPECT_THAT(story, testing::ElementsAre("start https://example.org", "end 200 https://example.org",
                                            "start ftp://example.org", "end 0 ftp://example.org"));
}

TEST_F(WebViewTest, ThePanelStaysAndGoesWithItsView) {
    app.Put("park.scene", R"({"objects": [{"name": "Bench", "components": [{"$type": "WebView"}]}]})");
    view->Object().KeepAcrossScenes();
    view->Show();
    app.Open("park");
    EXPECT_TRUE(app.Find("WebPage/Page"));
    view->Hide();
    app.Step();
    app.Find("Bench")->Find<WebView>()->Show();
    EXPECT_TRUE(app.Find("WebPage/Page"));
    app.Open("park");
    EXPECT_FALSE(app.Find("WebPage/Page"));
}

TEST_F(WebViewTest, ThePanelOpensItsAddressOutsideAndAsksBeforeItCloses) {
    std::vector<std::string> opened;
    The<Opener>().Opened().Add([&](const std::string& address) { opened.push_back(address); });
    view->SetFrame({200, 100, 800, 600});
    view->Load("https://example.org/help");
    view->Show();
    app.Step();
    const Picture picture = Picture::OfScreen();
    picture.Save("panel");
    EXPECT_GT(picture.Share(Colour(cream), {210, 110, 780, 200}), 0.95f);
    EXPECT_EQ(picture.Share(Colour(cream), {0, 0, 198, 800}), 0);

    fingers.Tap("Address");
    EXPECT_THAT(opened, testing::ElementsAre("https://example.org/help"));

    Subscription staying =
        view->ShouldClose().Add([](WebView::CloseRequest& request) { request.mayClose = false; });
    fingers.Tap("Done");
    fingers.PressEscape();
    EXPECT_TRUE(view->IsShown());
    staying.End();
    fingers.Tap("Done");
    EXPECT_FALSE(view->IsShown());
    app.Step();
    EXPECT_FALSE(app.Find("WebPage"));
}

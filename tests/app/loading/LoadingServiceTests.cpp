/*
 * Checks that LoadingService works through show and hide requests in order, measures how long the
 * screen was up and copes with a cancelled show. The fixture uses a bare window with a fade, so
 * the expected moments can be worked out from its 0.2 s. The last test takes the app's own content
 * instead and saves pictures of the screen.
 */
#include "app/loading/LoadingService.h"
#include "app/loading/WindowsApp.h"

using namespace Varrow::Tindle::Loading;

namespace {

// The loading window takes 0.2 s to come, and as long to go.
struct LoadingTest : testing::Test, WindowsApp {
    LoadingTest() {
        app.Put("LoadingWindow.template", R"({"name": "Loading", "rect": {}, "components": [
            {"$type": "CanvasGroup"}, {"$type": "LoadingWindow"}, {"$type": "Fade", "group": "."}]})");
        project.Bind<LoadingService>();
        service = project.Resolve<LoadingService>();
        app.Run(0.2);
    }
    bool IsUp() const { return bool(Find<LoadingWindow>()); }

    Ref<LoadingService> service;
};

}  // namespace

TEST_F(LoadingTest, ServesEachRequestAfterTheOneBefore) {
    // Hiding with no screen up has nothing to wait for and is done at once.
    const Task<> nothing = service->HideLoadingScreen();
    EXPECT_TRUE(nothing.IsDone());

    const Task<> first = service->ShowLoadingScreen();
    const Task<> second = service->ShowLoadingScreen();
    const Task<> hide = service->HideLoadingScreen();
    // The window is there from the call on, though neither show has ended.
    EXPECT_TRUE(IsUp());
    app.Run(0.1);
    EXPECT_FALSE(first.IsDone() || second.IsDone());
    // At 0.3 s the fade in, over at 0.2 s, has completed both shows, and the hide is halfway
    // through its own 0.2 s. It ends at about 0.4 s, before the check at 0.5 s.
    app.Run(0.2);
    EXPECT_TRUE(first.IsDone() && second.IsDone() && IsUp());
    app.Run(0.2);
    EXPECT_TRUE(hide.IsDone() && !IsUp());

    // Six requests at 0.2 s each need at most 1.2 s, so 2 s are enough to serve them. The last is
    // a show, so the window must be up.
    for (int i = 0; i < 3; ++i) {
        Detach(service->HideLoadingScreen());
        Detach(service->ShowLoadingScreen());
    }
    app.Run(2);
    EXPECT_TRUE(IsUp());
}

TEST_F(LoadingTest, CountsRealSecondsUntilTheScreenHasGone) {
    EXPECT_EQ(service->GetLastLoadingTimeSeconds(), 0);
    // At half speed the 3 real seconds below are 1.5 scaled ones, which tells the two clocks
    // apart.
    The<Clock>().SetTimeScale(0.5f);
    Detach(service->ShowLoadingScreen());
    app.Run(3);
    Detach(service->ShowLoadingScreen());
    EXPECT_NEAR(service->GetLastLoadingTimeSeconds(), 3, 0.05f);
    OutcomeOf(app, service->HideLoadingScreen());
    app.Run(1);
    // The fade out follows scaled time, so its 0.2 s last 0.4 real seconds: 3 + 0.4 = 3.4. The
    // second show did not restart the count, and the extra second after the hide is not counted.
    EXPECT_NEAR(service->GetLastLoadingTimeSeconds(), 3.4f, 0.1f);
    Detach(service->ShowLoadingScreen());
    EXPECT_EQ(service->GetLastLoadingTimeSeconds(), 0);
}

TEST_F(LoadingTest, ACancelledShowIsLeftToTheNextHide) {
    const CancellationSource source;
    const Task<> show = service->ShowLoadingScreen(source.Token());
    const Task<> other = service->ShowLoadingScreen();
    source.Cancel();
    app.Run(0.1);
    EXPECT_EQ(show.Status(), TaskStatus::Cancelled);
    // The second show completes within 0.1 s, less than a whole fade, because the cancelled one
    // leaves its window standing.
    EXPECT_EQ(other.Status(), TaskStatus::Completed);
    EXPECT_TRUE(IsUp());
    OutcomeOf(app, service->HideLoadingScreen());
    EXPECT_FALSE(IsUp());
}

TEST(LoadingScreenTest, PipHopsOverTheHillsInTheFrameThatAsksForHim) {
    WindowsApp app(WindowsApp::Content::Own);
    app.project.Bind<LoadingService>();
    const Ref<LoadingService> service = app.project.Resolve<LoadingService>();
    app.Wait(0.5);
    Detach(service->ShowLoadingScreen());
    app.app.Step();
    // Each picture is taken before its wait, so the first shows the frame right after the request
    // and the final 3.7 s lead up to the colour check.
    for (const double seconds : {0.2, 0.2, 0.3, 2.1, 3.7}) {
        Picture::OfScreen().Save(fmt::format("{:.0f} ms", The<Clock>().Now() * 1000));
        app.Wait(seconds);
    }
    EXPECT_GT(Picture::OfScreen().Share(*Colour::Parse("#BFE8F5")), 0.2f);
    app.fingers.Press(Vector2{640, 300});
    app.app.Step();
    app.fingers.Lift();
    app.app.Run(0.12);
    Picture::OfScreen().Save("touched");
    Detach(service->HideLoadingScreen());
    app.app.Step();
    EXPECT_FALSE(app.Find<LoadingWindow>());
}

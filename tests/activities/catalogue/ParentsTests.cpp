#include "app/loading/LoadingService.h"
#include "app/start/Start.h"
#include "menu/main_menu/MainMenuWindow.h"
#include "menu/parents/ParentGateWindow.h"
#include "support/Fingers.h"
#include "support/Pictures.h"

using Varrow::Tindle::Loading::LoadingWindow;
using Varrow::Tindle::Windows::AgeVerificationWindow;
using Varrow::Tindle::Windows::MainMenuWindow;
using Varrow::Tindle::Windows::ParentGateWindow;

namespace {

// The whole app, from its first scene on.
struct ParentsJourneyTest : testing::Test {
    // In long frames, as each of them is drawn.
    void Wait(const std::function<bool()>& condition) {
        for (int frame = 0; frame < 600 && !condition(); ++frame) app.Step(0.1);
        ASSERT_TRUE(condition());
    }
    void Wait(double seconds) {
        for (; seconds > 0; seconds -= 0.1) app.Step(0.1);
    }
    template <class Window>
    bool IsOpen() {
        const Ref<Window> window = app.World().Find<Window>();
        return window && window->IsOpen();
    }
    void WaitForMenu() {
        Wait([&] { return IsOpen<MainMenuWindow>() && !IsOpen<LoadingWindow>(); });
        Wait(0.5);
    }

    TestApp app;
    Fingers fingers{app};
};

}  // namespace

TEST_F(ParentsJourneyTest, ParentsLookRoundChooseGermanAndGoHomeAndTheChildPlaysOn) {
    app.UseOwnContent();
    Detach(Varrow::Tindle::Start());
    WaitForMenu();

    fingers.Tap("Main Menu/Settings");
    Wait([&] { return IsOpen<AgeVerificationWindow>(); });
    Wait(0.4);
    for (const char digit : {'1', '9', '8', '5'}) fingers.Tap(std::string("Key ") + digit);
    Wait([&] { return IsOpen<ParentGateWindow>(); });
    Wait(0.4);
    fingers.Tap("button_account");
    fingers.Tap("Deutsch");
    for (const char* tab : {"button_about", "button_account", "button_progress"}) {
        fingers.Tap(tab);
        Wait(0.5);
        Picture::OfScreen().Save(tab);
    }
    fingers.PressEscape();
    Wait([&] { return !IsOpen<ParentGateWindow>(); });
    EXPECT_FALSE(The<Notices>().IsQuitting());

    fingers.Tap(Vector2{200, 480});  // the first card
    Wait([&] { return !IsOpen<MainMenuWindow>() && !IsOpen<LoadingWindow>(); });
    Wait(1);
    Picture::OfScreen().Save("activity");
}

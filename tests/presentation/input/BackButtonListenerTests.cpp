#include <gtest/gtest.h>

#include "platform/device/WebView.h"
#include "platform/ui/Button.h"
#include "presentation/input/BackButtonListener.h"
#include "support/Fingers.h"

using namespace Varrow::Tindle;

TEST(BackButtonListenerTest, EscapeClosesWhatWasShownLastAndAtTheEndTheApp) {
    TestApp app;
    Fingers fingers(app);
    Container project("Project");
    app.Put("reader.template", R"({"components": [{"$type": "Fenn.Input.InputReader"}]})");
    app.Put("screen.template", R"({"components": [{"$type": "Button"}, {"$type": "BackButtonListener"}]})");
    project.Bind<Fenn::Input::InputReader>().Instance(app.Copy("reader")->Find<Fenn::Input::InputReader>());
    project.Bind<BackButtonListenerService>().Eager();
    project.Finish();
    app.World().SetProjectInjector(&project);

    std::string closed;
    for (const std::string name : {"menu ", "popup "}) {
        const Ref<SceneObject> screen = app.Copy("screen");
        screen->Find<Button>()->Clicked().Add([&closed, screen, name] {
            closed += name;
            screen->SetActive(false);
        });
    }
    const Ref<WebView> page = app.World().Make("Page")->AddComponent<WebView>();
    page->Show();

    for (const std::string expected : {"", "popup ", "popup menu "}) {
        fingers.PressEscape();
        app.Step();
        EXPECT_EQ(closed, expected);
        EXPECT_FALSE(page->IsShown());
        EXPECT_FALSE(The<Notices>().IsQuitting());
    }
    fingers.PressEscape();
    app.Step();
    EXPECT_TRUE(The<Notices>().IsQuitting());
}

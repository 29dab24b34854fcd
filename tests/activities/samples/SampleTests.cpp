#include "app/start/Start.h"
#include "support/Fingers.h"
#include "support/Outcome.h"
#include "support/Pictures.h"

namespace {

struct SampleTest : testing::TestWithParam<const char*> {
    SampleTest() {
        app.UseOwnContent();
        OutcomeOf(app, Varrow::Tindle::Start(GetParam()));
        app.Run(1);
    }
    TestApp app;
    Fingers fingers{app};
};

}  // namespace

TEST_P(SampleTest, RunsAndAnswers) {
    const std::string scene = GetParam();
    if (scene == "gestures") {
        fingers.Drag(Vector2(900, 300), Vector2(500, 300));
        app.Run(1);
        EXPECT_GT(app.Find("Camera")->Place().Position().x, 1);
    } else if (scene == "parallax") {
        fingers.PressKey("D");
        app.Run(1);
        EXPECT_NEAR(app.Find("Camera")->Place().Position().x, 4, 0.2f);
        fingers.LiftKey("D");
    } else if (scene == "song") {
        fingers.Tap("Bell");
    } else if (scene == "characters") {
        for (const char* key : {"Right", "Down", "Down"}) {
            fingers.PressKey(key);
            app.Run(0.1);
            fingers.LiftKey(key);
            app.Run(0.1);
        }
        EXPECT_TRUE(app.Find("Mira")->IsActive() && !app.Find("Teo")->IsActive());
    } else if (scene == "workshop") {
        fingers.Tap("Sound");
        fingers.Tap("Restart");
        app.Run(0.5);
    }
    Picture::OfScreen().Save(scene);
}

INSTANTIATE_TEST_SUITE_P(Scenes, SampleTest,
                         testing::Values("gestures", "parallax", "tray", "song", "characters", "workshop"),
                         [](const auto& info) { return std::string(info.param); });

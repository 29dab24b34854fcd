/*
 * Traces numbers with simulated fingers until the rocket stands on its pad, then checks how it
 * launches and what is reported. RocketJourney goes the whole way from the menu to leaving, and
 * reads the records sent about each number. RocketTest opens the activity alone with a single
 * number, so its tests begin on the pad and measure their times from there. Both rely on Trace,
 * which waits for a shape before it follows its strokes.
 */
#include "activities/DeliveredActivity.h"
#include "activities/TracingFinger.h"
#include "activities/rocket/RocketTracingManager.h"
#include "support/RealApp.h"

using namespace Varrow::Tindle::Tracing::Rocket;
using testing::Contains;
using testing::HasSubstr;

namespace {

// Goes along all strokes below an object, and lifts the finger behind each.
void Trace(TestApp& app, Fingers& fingers, const std::string& shape) {
    // The shape may still be hidden when the caller asks for it, so its strokes are looked up only
    // once it is active.
    app.RunUntil([&] { return app.Find(shape)->IsActive(); }, 20);
    TracingFinger finger(app, fingers);
    for (const Ref<CurvePath>& stroke : app.Find(shape)->FindAllBelow<CurvePath>()) {
        finger.Trace(*stroke);
        finger.Lift();
    }
}

std::string Skin(TestApp& app, const std::string& rocket) {
    return app.Find(rocket + "/Body")->Find<SpriteResolver>()->Label();
}

struct RocketJourney : testing::Test, RealApp {};

// Its numbers are traced at once, and nothing is said.
struct RocketTest : testing::Test, DeliveredActivity {
    RocketTest() {
        activity = Open("activities/rocketship_countdown/activity",
                        R"("RocketTracingAudioManager.intros": [], "RocketTracingAudioManager.shapeVOs": [],
                           "RocketTracingManager.shapes": ["One"])");
        Trace(app, fingers, "One");
        // Each RocketTest starts at this moment, so the seconds in the tests count from the pad's
        // appearance.
        app.RunUntil([&] { return app.Find("Launch View")->IsActive(); });
    }
    float Height() { return app.Find("Launcher/Flying")->Place().LocalPosition().y; }

    Ref<SceneObject> activity;
};

}  // namespace

TEST_F(RocketJourney, ACountdownIsTracedAndTheRocketLaunched) {
    WaitForMenu();
    Play("rocketship_countdown");
    app.RunUntil([&] { return app.Find("Three")->IsActive(); });
    app.Run(1);
    Save("three");
    Trace(app, fingers, "Three");
    app.Run(1.3);
    Save("payoff");
    Trace(app, fingers, "Two");
    Trace(app, fingers, "One");

    app.RunUntil([&] { return app.Find("Launch View")->IsActive(); });
    app.Run(1);
    Save("pad");
    fingers.Tap("Launch Button");
    app.Run(0.8);
    Save("ignition");
    app.Run(1.6);
    Save("lift-off");
    // Three comes back only with the next round, so the skins below belong to the second rocket.
    app.RunUntil([&] { return app.Find("Three")->IsActive(); });
    EXPECT_EQ(Skin(app, "Game Rocket"), "Sea");
    EXPECT_EQ(Skin(app, "Payoff Rocket"), "Sea");
    app.Run(0.5);
    Save("next rocket");

    Leave();
    // The fourth record is the Three of the second round, left before it was touched: 0 attempts
    // and 0 successes.
    app.RunUntil([&] { return Records("numbers_end").size() == 4; });
    const auto records = Records("numbers_end");
    const char* const expected[] = {
        R"("name":"Three","attempts":1,"successes":1)", R"("name":"Two","attempts":1,"successes":1)",
        R"("name":"One","attempts":2,"successes":2)", R"("name":"Three","attempts":0,"successes":0)"};
    for (size_t i = 0; i < 4; ++i) EXPECT_THAT(records[i].dump(), HasSubstr(expected[i]));
}

TEST_F(RocketTest, ARocketLeftAloneLaunchesByItselfAndOnlyOnce) {
    app.Run(9.8);
    EXPECT_EQ(Height(), 0);
    // The rocket still stands at 9.8 seconds and must have left by 9.8 + 1.6 = 11.4 without a
    // touch.
    app.Run(1.6);
    EXPECT_GT(Height(), 0);
    fingers.Tap("Launch Button");
    app.Run(2);
    EXPECT_GT(Height(), 5) << "The tap has not brought it back.";
}

TEST_F(RocketTest, LeavingThePadNeitherLaunchesNorReportsAgain) {
    // The one letter has been sent by now, so destroying the activity must not add a second.
    app.Run(1);
    EXPECT_EQ(mailbox->letters.size(), 1u);
    activity->Destroy();
    app.Run(1);
    EXPECT_EQ(mailbox->letters.size(), 1u);
    EXPECT_THAT(Ears(app).Playing(), testing::Not(Contains(HasSubstr("rumble"))));
}

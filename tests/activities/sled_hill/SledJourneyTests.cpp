/*
 * Plays one full round of the sled hill through the real app, from the menu to leaving, and saves
 * pictures on the way. Three pieces are placed by tap and by drag, the sled is pushed, and the
 * player leaves in the middle of the second round.
 */
#include "activities/sled_hill/SlopeManager.h"
#include "activities/sled_hill/Toboggan.h"
#include "support/RealApp.h"

using namespace Varrow::Tindle::Toboggan;
using testing::Contains;
using testing::ElementsAre;
using testing::IsSupersetOf;
using testing::Not;

namespace {

struct SledJourneyTest : testing::Test, RealApp {
    SledJourneyTest() { WaitForMenu(); }

    // The first half second keeps the board of the turn just played from being taken for the next
    // one; the last lets it come to rest for a picture.
    void WaitForBoard() {
        app.Run(0.5);
        app.RunUntil([&] { return app.Find("Board") && CanTouch("Choice 2"); }, 20);
        app.Run(0.5);
    }
    Vector3 Sled() { return app.World().Find<Toboggan>()->Place().Position() + Vector3(0, 0.5f, 0); }
};

}  // namespace

TEST_F(SledJourneyTest, AChildBuildsAHillAndSendsASledDown) {
    Play("holiday_sled");
    Save("hello");
    fingers.Press(Spot::InWorld(Sled()));
    fingers.Press("Pine 10", 2);
    app.Run(0.1);
    EXPECT_THAT(ears.Playing(), IsSupersetOf({"giggle (SFX)", "rustle (SFX)"}));
    Save("friends-answer");
    fingers.Lift();
    fingers.Lift(2);
    WaitForBoard();
    Save("choose");
    // Dropped away from the spot, this piece is not placed; the tap below fills the first spot.
    fingers.Drag("Choice 1", Spot::InWorld({1, 4, 0}));
    app.Run(0.6);
    fingers.Tap("Choice 2");
    app.Run(0.25);
    Save("falls");
    WaitForBoard();
    Save("next");
    fingers.Drag("Choice 3", Spot::InWorld({-4, -3, 0}));
    WaitForBoard();
    fingers.Tap("Choice 1");
    app.RunUntil([&] { return !app.Find("Track")->Find<SlopeManager>()->IsEnabled(); });
    app.Run(0.7);
    Save("ready");
    const Ref<SceneObject> arrow = app.Find("This Way");
    EXPECT_TRUE(arrow->IsActive());
    fingers.Drag(Spot::InWorld(Sled()), Spot::InWorld({0, 2, 0}), 14);
    for (const char* moment : {"ride-1", "ride-2", "ride-3", "ride-4", "ride-5"}) {
        app.Run(0.35);
        Save(moment);
    }
    EXPECT_FALSE(arrow->IsActive());
    WaitForBoard();
    Save("again");
    // One piece of the second round is placed before leaving, yet only the finished first round
    // may be reported.
    fingers.Tap("Choice 1");
    Leave();

    EXPECT_FALSE(app.World().Find<Toboggan>(Inactive::Included));
    EXPECT_THAT(ears.Playing(), Not(Contains("snow (Music)")));
    app.RunUntil([&] { return !Records("physics_end").empty(); });
    ASSERT_EQ(Records("physics_end").size(), 1u);
    EXPECT_EQ(Records("physics_end").front().dump(), R"({"theme":"holiday"})");
}

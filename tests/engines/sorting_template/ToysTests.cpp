/*
 * Plays one round of a toy sorting game by simulated finger drags and checks where the toys come
 * to rest. Ducks and boats go to shelves on opposite sides, a wrong shelf sends a toy home, and
 * after the tidying the same duck meets a stream. The steps build on each other, so their order
 * matters.
 */
#include "platform/drawing/ParticleSystem.h"
#include "support/RealApp.h"

namespace {

struct ToysTest : testing::Test, RealApp {
    void PutAway(const std::string& kind, float shelf) {
        for (int i = 1; i <= 2; ++i) {
            fingers.Drag(fmt::format("{} {}", kind, i), Spot::InWorld({shelf, 1.7f, 0}), 20);
            app.Run(0.4);
        }
    }
    bool IsAt(const std::string& toy, Vector2 place) {
        return Distance(app.Find(toy)->Place().Position().XY(), place) < 0.1f;
    }
};

}  // namespace

TEST_F(ToysTest, DucksAndBoatsGoToTheirShelves) {
    WaitForMenu();
    Play("bathtime_toys");
    app.Run(1);
    Save("shelves");
    fingers.Drag("Duck 1", Spot::InWorld({4.1f, 1.5f, 0}), 20);
    app.Run(1);
    EXPECT_TRUE(IsAt("Duck 1", {-4, -3.05f})) << "A wrong shelf sends it home.";
    PutAway("Duck", -3.5f);
    EXPECT_TRUE(IsAt("Duck 1", {-5.13f, 3.17f}));
    PutAway("Boat", 3.5f);
    Save("tidy");
    app.Run(0.8);
    EXPECT_TRUE(app.Find("Confetti")->Find<ParticleSystem>()->IsPlaying()) << "The full shelves are cheered.";
    Save("party");

    // The stream may not be there yet, so it is looked up before it is asked whether it is active.
    app.RunUntil([this] { return app.Find("Stream") && app.Find("Stream")->IsActive(); });
    app.Run(4.5);
    Save("stream");
    // Read right before the drag and used as its target, so whatever x gains afterwards is drift.
    const float before = app.Find("Duck 1")->Place().Position().x;
    fingers.Drag("Duck 1", Spot::InWorld({before, -2, 0}), 20);
    app.Run(0.5);
    EXPECT_GT(app.Find("Duck 1")->Place().Position().x, before + 0.4f) << "Let go in the water it floats on.";
    fingers.Drag("Duck 1", Spot::InWorld({0, 4.3f, 0}), 20);
    app.Run(1);
    EXPECT_NEAR(app.Find("Duck 1")->Place().Position().y, -2.9f, 0.1f) << "Let go in the air it falls.";
    Leave();
}

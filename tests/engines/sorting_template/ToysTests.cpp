#include "support/RealApp.h"

namespace {

struct ToysTest : testing::Test, RealApp {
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
    EXPECT_TRUE(IsAt("Duck 1", {-6.2f, -2.7f})) << "A wrong shelf sends it home.";
    for (const std::string kind : {"Duck", "Boat"})
        for (int i = 1; i <= 3; ++i) {
            fingers.Drag(fmt::format("{} {}", kind, i),
                         Spot::InWorld({kind == "Duck" ? -2.9f : 4.1f, 1.7f, 0}), 20);
            app.Run(0.4);
        }
    EXPECT_TRUE(IsAt("Duck 1", {-4.95f, 1.46f}));
    Save("tidy");

    app.RunUntil([this] { return app.Find("Stream") && app.Find("Stream")->IsActive(); });
    app.Run(4.5);
    Save("stream");
    const float before = app.Find("Duck 1")->Place().Position().x;
    fingers.Drag("Duck 1", Spot::InWorld({before, -2, 0}), 20);
    app.Run(0.5);
    EXPECT_GT(app.Find("Duck 1")->Place().Position().x, before + 0.4f) << "Let go in the water it floats on.";
    Leave();
}

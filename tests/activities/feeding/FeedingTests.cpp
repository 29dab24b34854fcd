#include "support/RealApp.h"

namespace {

struct FeedingTest : testing::Test, RealApp {
    Spot Mouth() { return Spot::InWorld(app.Find("Feeding/Mouth")->Place().Position()); }
    Vector2 PlaceOf(const std::string& food) { return app.Find(food + "/Bite")->Place().Position().XY(); }
    bool LiesThere(const std::string& food) const { return CanTouch(food + "/Bite"); }

    // To the mouth, and there until a swinging thing has come after the finger.
    void Feed(const std::string& food) {
        fingers.Press(food + "/Bite");
        app.Step();
        fingers.Move(Spot::InWorld({0, 0}));
        app.Run(0.3);
        Save(food + "-wanted");
        fingers.Move(Mouth());
        app.Run(0.5);
        fingers.Lift();
        app.Run(0.6);
        Save(food + "-eaten");
        EXPECT_FALSE(LiesThere(food));
    }
};

}  // namespace

TEST_F(FeedingTest, ARabbitIsFedForTwoRounds) {
    WaitForMenu();
    Play("radodarezo_feeding");
    Save("meadow");

    fingers.Drag("Carrot/Bite", Spot::InWorld({-3, 0.5f}));
    fingers.Drag("Apple/Bite", Spot::InWorld({-5, 2}), 30);
    app.Run(5);
    Save("put-elsewhere");
    EXPECT_NEAR(PlaceOf("Carrot").x, -3, 0.1) << "it stays where it was put";
    const Vector2 apple = PlaceOf("Apple");
    EXPECT_LT(std::abs(apple.x), 6) << "in sight";
    EXPECT_LT(apple.y, -3) << "on the ground";
    app.Run(0.5);
    EXPECT_NEAR(PlaceOf("Apple").x, apple.x, 0.01) << "at rest";
    app.Run(0.4);
    Save("taps-its-bowl");

    for (int round = 0; round < 2; ++round) {
        for (const char* food : {"Apple", "Carrot", "Lettuce"}) Feed(food);
        app.Run(2.4);
        Save("full");
        app.RunUntil([this] { return LiesThere("Carrot") && LiesThere("Lettuce") && LiesThere("Apple"); });
        app.Run(1.5);
    }
    Save("next-round");

    fingers.Press("Lettuce/Bite");
    app.Step();
    fingers.Move(Spot::InWorld({0, 0}));
    app.Run(0.2);
    LeaveByKey();
    fingers.Lift();
    app.Run(1);
    Save("menu-again");
    EXPECT_FALSE(app.Find("Feeding"));
    app.RunUntil([this] { return !Records("activity_complete").empty(); });
    EXPECT_EQ(Records("activity_complete")[0]["rounds"], 3) << "the one that had begun counts";
}

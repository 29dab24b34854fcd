#include "sticker_sandbox/StickerJourney.h"

using Fenn::Sandbox::Stickers::Sticker;

namespace {

enum Slot { BerryBalloon, Lolly, SunBalloon, Rabbit, SkyBalloon };

// A child at the fair.
struct TrainFairTest : testing::Test, StickerJourney {
    TrainFairTest() : StickerJourney("train_fair") {}

    void Go(const std::string& side) {
        fingers.Tap("Arrows/" + side);
        app.Run(1);
    }
    void LeaveWithNothingLeftBehind() {
        LeaveByKey();
        EXPECT_TRUE(app.World().FindAll<Sticker>(Inactive::Included).empty());
    }
};

}  // namespace

TEST_F(TrainFairTest, AChildTiesBalloonsToTheWagonsAndPullsThem) {
    Save("fair");
    for (const Slot balloon : {BerryBalloon, SunBalloon, SkyBalloon, BerryBalloon}) Bring(balloon, {0, 0.4f});
    Bring(Rabbit, {-5.5f, -2.6f});
    app.Run(2);
    const Ref<Sticker> wagon = app.Find("Berry Wagon")->Find<Sticker>(), balloon = Find("balloon-sun");
    EXPECT_GT(balloon->Place().Position().y, 2.5f);
    Save("balloons");

    PickUp(At({0, -1.6f}));
    MoveTo(At({2.8f, 0}), 20);
    Save("pulled");
    LetGo(2);
    EXPECT_NEAR(wagon->Place().Position().x, 2.8f, 0.1f);
    EXPECT_NEAR(balloon->Place().Position().x, 2.8f, 2);

    Go("Left");
    PickUp(At({-20.6f, -2.3f}));  // the trumpet
    MoveTo(At({-19, -1.8f}));
    app.Run(0.3);
    const std::vector<std::string> heard = ears.Playing();
    EXPECT_NE(std::ranges::find(heard, "growl (SFX)"), heard.end());
    Save("trumpet");
    LetGo();
    Go("Right");

    const Ref<SceneObject> train = app.Find("Toy Train");
    fingers.Tap("Toy Train");
    app.Run(4.8);
    EXPECT_FALSE(train->FindChild("Steam")->IsActive());  // in the tent, where it turns round
    app.Run(1.7);
    Save("home");
    EXPECT_FALSE(train->IsActive());
    app.Run(5);
    EXPECT_TRUE(train->IsActive());
    EXPECT_TRUE(train->FindChild("Steam")->IsActive());

    PickUp(At({2.8f, -1.6f}));
    MoveTo(At({7, -1.5f}), 20);
    Save("end");
    LetGo();
    EXPECT_LT(wagon->Place().LocalScale().x, 0);

    TakeOut(SkyBalloon);
    MoveTo(At({5, 0.4f}));
    LetGo(0.3);
    LeaveWithNothingLeftBehind();  // while it rises
    app.RunUntil([this] { return !Records("sandbox_end").empty(); });
    EXPECT_EQ(Records("sandbox_end").front().dump(), R"({"theme":"train","stickers_placed":4,"stickers":6})");
}

TEST_F(TrainFairTest, FriendsStandBehindTheFenceAndInItsGate) {
    Go("Right");
    const auto bringRabbit = [this](Vector2 to) {
        Bring(Rabbit, to);
        return Find("rabbit");
    };
    EXPECT_LT(bringRabbit({14, 0.4f})->SortingOrder(), -10);
    EXPECT_EQ(bringRabbit({16.6f, -0.4f})->SortingOrder(), 0);
    EXPECT_EQ(bringRabbit({18.6f, -1.9f})->SortingOrder(), 0);  // its ears are as high as the fence
    Bring(SkyBalloon, {12.75f, -0.5f});
    for (int i = 0; i < 3; ++i) Bring(Lolly, {11.4f, 1});
    app.Run(1);
    Save("fence");
    app.Run(7);
    Save("dance");

    PickUp(At({11.4f, 1.9f}));
    MoveTo(At({13, 2}));
    LeaveWithNothingLeftBehind();
    LetGo();
}

TEST_F(TrainFairTest, ARabbitRidesAlongAndFriendsHoldTheirLollies) {
    Bring(Rabbit, {0, 0.4f});
    const Ref<Sticker> rabbit = Find("rabbit");
    Bring(Lolly, {-2.2f, 0.6f});
    Bring(Lolly, {1.6f, 0.3f});
    EXPECT_EQ(CountHeld("lolly-berry"), 2);
    PickUp(At({0, -1.6f}));
    MoveTo(At({3, -0.4f}), 20);
    LetGo();
    EXPECT_TRUE(rabbit->HeldByZone());
    EXPECT_NEAR(rabbit->Place().Position().x, app.Find("Berry Wagon")->Place().Position().x, 0.05f);
    Save("riders");

    Go("Right");
    Tap("Hiding Place");
    Save("nobody");
    Tap("Hiding Place");
    EXPECT_TRUE(app.Find("Hiding Place/Hider/Cow")->IsActive());
    Save("somebody-else");
}

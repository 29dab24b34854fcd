#include "sticker_sandbox/StickerJourney.h"

using Fenn::Sandbox::Stickers::Sticker;

namespace {

enum Slot { BerryBalloon, BerryLolly, SunBalloon, Rabbit, LeafBalloon, LeafLolly, SkyBalloon };

// A child at the fair.
struct TrainFairTest : testing::Test, StickerJourney {
    TrainFairTest() : StickerJourney("train_fair") {}
};

}  // namespace

TEST_F(TrainFairTest, AChildTiesBalloonsToTheWagonsAndPullsThem) {
    Save("fair");
    Bring(BerryBalloon, {-3.6f, 0.5f});
    Bring(SunBalloon, {-3.6f, 0.5f});
    Bring(SkyBalloon, {-3.6f, 0.5f});
    Bring(LeafBalloon, {7, 0.5f});
    Bring(Rabbit, {5.5f, -2.6f});
    app.Run(2);
    const Ref<Sticker> wagon = app.Find("Berry Wagon")->Find<Sticker>(),
                       balloon = app.Find("balloon-sun")->Find<Sticker>();
    EXPECT_GT(balloon->Place().Position().y, 2.5f);
    Save("balloons");

    PickUp(At({-3.6f, -0.4f}));
    MoveTo(At({-1, 0}), 20);
    Save("pulled");
    LetGo(2);
    EXPECT_NEAR(wagon->Place().Position().x, -1, 0.1f);
    EXPECT_NEAR(balloon->Place().Position().x, -1, 1.5f);

    PickUp(At({-0.7f, -2.3f}));  // the trumpet
    MoveTo(At({1, -1.8f}));
    app.Run(0.2);
    Save("trumpet");
    LetGo();

    fingers.Tap(At({-5.1f, 1.4f}));
    app.Run(1.7);
    Save("train");
    app.Run(0.8);
    EXPECT_FALSE(app.Find("Toy Train")->FindChild("Steam")->IsActive());

    fingers.Tap("Arrows/Right");
    app.Run(1);
    Bring(BerryLolly, {12, 1});
    Bring(LeafLolly, {12, 1});
    Bring(BerryLolly, {12, 1});
    app.Run(1);
    Save("lollies");

    PickUp(At({12, 1.9f}));
    LeaveByKey();
    fingers.Lift();
    EXPECT_TRUE(app.World().FindAll<Sticker>(Inactive::Included).empty());
    app.RunUntil([this] { return !Records("sandbox_end").empty(); });
    EXPECT_EQ(Records("sandbox_end").front()["theme"], "train");
}

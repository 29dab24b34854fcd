#include "platform/drawing/Camera.h"
#include "sticker_sandbox/stickers/Sticker.h"
#include "support/RealApp.h"

using Fenn::Sandbox::Stickers::Sticker;

namespace {

enum Slot { BerryBalloon, BerryLolly, SunBalloon, Rabbit, LeafBalloon, LeafLolly, SkyBalloon };

// A child at the fair.
struct TrainFairTest : testing::Test, RealApp {
    TrainFairTest() {
        WaitForMenu();
        Play("train_fair");
    }
    static Spot At(Vector2 place) { return Spot::InWorld(place); }

    void MoveTo(const Spot& spot, int frames = 12) {
        const Vector2 to = spot.Find(), from = finger;
        for (int i = 1; i <= frames; ++i) {
            finger = Lerp(from, to, float(i) / float(frames));
            fingers.Move(finger);
            app.Step();
        }
    }
    void PickUp(Vector2 place) {
        finger = At(place).Find();
        fingers.Press(finger);
        app.Step();
    }
    void LetGo(double seconds = 1) {
        fingers.Lift();
        app.Run(seconds);
    }
    void Bring(Slot slot, Vector2 to) {
        const auto& all = app.Find("Slots")->Children();
        PickUp(all[size_t(slot)]->Place().Position().XY());
        MoveTo(finger + Vector2(0, 60), 3);
        MoveTo(At(to));
        LetGo();
    }
    Ref<Sticker> Find(const std::string& name) { return app.Find(name)->Find<Sticker>(); }

    Vector2 finger;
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
    const Ref<Sticker> wagon = Find("Berry Wagon"), balloon = Find("balloon-sun");
    EXPECT_GT(balloon->Place().Position().y, 2.5f);
    Save("balloons");

    PickUp({-3.6f, -0.4f});
    MoveTo(At({-1, 0}), 20);
    Save("pulled");
    LetGo(2);
    EXPECT_NEAR(wagon->Place().Position().x, -1, 0.1f);
    EXPECT_NEAR(balloon->Place().Position().x, -1, 1.5f);

    PickUp({-0.7f, -2.3f});  // the trumpet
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

    PickUp({12, 1.9f});
    LeaveByKey();
    fingers.Lift();
    EXPECT_TRUE(app.World().FindAll<Sticker>(Inactive::Included).empty());
    app.RunUntil([this] { return !Records("sandbox_end").empty(); });
    EXPECT_EQ(Records("sandbox_end").front()["theme"], "train");
}

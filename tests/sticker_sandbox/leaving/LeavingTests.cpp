#include "platform/drawing/ParticleSystem.h"
#include "sticker_sandbox/StickerJourney.h"
#include "sticker_sandbox/props/RocketPad.h"

using Fenn::Sandbox::Interactables::LaunchRocket;
using Fenn::Sandbox::Stickers::Sticker;

namespace {

struct LeavingTest : testing::TestWithParam<const char*>, StickerJourney {
    LeavingTest() : StickerJourney(GetParam()) {}

    bool IsAllGone() {
        return app.World().FindAll<Sticker>(Inactive::Included).empty() &&
               app.World().FindAll<LaunchRocket>(Inactive::Included).empty() && !app.Find("Hands");
    }
};

}  // namespace

// With a sticker in the hand, and whatever flies.
TEST_P(LeavingTest, NothingIsLeftOverTheMenu) {
    if (app.Find("Launch Pad")) {
        Bring(0, {0.4f, -1});
        Tap("Launch Button", 2);
        ASSERT_FALSE(app.World().FindAll<LaunchRocket>().empty());
    }
    TakeOut(1);
    MoveTo(At({-2, 1}));
    Save("in-hand");
    LeaveByKey();
    MoveTo(finger + Vector2(80, 40));
    Save("menu");
    LetGo();
    EXPECT_TRUE(IsAllGone());

    Play(GetParam());
    TakeOut(1);
    fingers.Press("Exit", 2);
    app.Step();
    fingers.Lift(2);
    MoveTo(At({2, 1}));
    LetGo();
    WaitForMenu();
    EXPECT_TRUE(IsAllGone());
}

INSTANTIATE_TEST_SUITE_P(Sandboxes, LeavingTest,
                         testing::Values("rocketship_pad", "bathtime_dressing", "holiday_snow",
                                         "train_fair"));

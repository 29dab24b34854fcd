#include "platform/loading/KeyedAssets.h"
#include "support/RealApp.h"

namespace {

struct JourneyTest : testing::Test, RealApp {};

}  // namespace

TEST_F(JourneyTest, FromTheSplashIntoAnActivityAndBack) {
    app.Run(1.2);
    Save("splash-1");
    app.Run(1.5);
    Save("splash-2");
    WaitForMenu();
    Save("menu");

    Play("beach_puzzle");
    Save("activity");
    Leave();
    Save("menu-again");
    app.Run(1);
    const size_t objects = app.World().CountObjects();
    const size_t loads = The<KeyedAssets>().HeldLoads().size();
    for (int round = 0; round < 3; ++round) {
        Play("beach_puzzle");
        LeaveByKey();
    }
    app.Run(1);
    EXPECT_EQ(app.World().CountObjects(), objects);
    EXPECT_EQ(The<KeyedAssets>().HeldLoads().size(), loads);
    app.RunUntil([this] { return Records("activity_complete").size() == 4; });
}

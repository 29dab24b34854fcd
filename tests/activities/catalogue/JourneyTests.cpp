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
    Play("beach_sample");
    Save("activity");
    Leave();
    Save("menu-again");
}

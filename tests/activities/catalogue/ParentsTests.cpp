#include "support/RealApp.h"

namespace {

struct ParentsJourneyTest : testing::Test, RealApp {};

}  // namespace

TEST_F(ParentsJourneyTest, ParentsLookRoundChooseGermanAndGoHomeAndTheChildPlaysOn) {
    WaitForMenu();
    EnterParentsArea();
    fingers.Tap("button_account");
    fingers.Tap("Deutsch");
    for (const char* tab : {"button_about", "button_account", "button_progress"}) {
        fingers.Tap(tab);
        app.Run(0.5);
        Save(tab);
    }
    fingers.PressEscape();
    WaitForMenu();
    EXPECT_FALSE(The<Notices>().IsQuitting());

    Play("beach_puzzle");
    Save("activity");
}

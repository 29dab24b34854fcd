#include "support/RealApp.h"

using testing::Contains;
using testing::Not;

namespace {

struct MenuSoundsTest : testing::Test, RealApp {
    std::vector<std::string> After(const Spot& spot) {
        app.Run(1);
        fingers.TapOnce(spot);
        app.Run(0.05);
        return ears.Playing();
    }
};

}  // namespace

TEST_F(MenuSoundsTest, OnlyATouchOfNothingClicks) {
    const std::string click = "button-click (SFX)";
    WaitForMenu();
    EXPECT_THAT(After(Vector2{20, 400}), Contains(click));
    EXPECT_THAT(After(Vector2{640, 150}), Not(Contains(click)));
    EXPECT_THAT(ears.Playing(), Contains("boing (SFX)"));
    EXPECT_THAT(After("beach"), Not(Contains(click)));
    EXPECT_THAT(ears.Playing(), Contains("beach (VO)"));
}

/*
 * Checks two small widgets in scenes of their own: a spinner that turns another object, and a row
 * whose pages each take the size of a viewport.
 */
#include <gtest/gtest.h>

#include "platform/ui/RectTransform.h"
#include "presentation/widgets/Spinner.h"
#include "support/Printers.h"
#include "support/TestApp.h"

TEST(SpinnerTest, TurnsOnAndOnFromTheStart) {
    TestApp app;
    app.Put("room.scene",
            R"({"objects": [{"name": "Star", "rotation": 30}, {"name": "Spinner", "components": [
        {"$type": "Spinner", "duration": 2, "axis": [0, 0, 1], "targetTransform": "Star"}]}]})");
    app.Open("room");
    const auto angle = [&] { return app.Find("Star")->Place().EulerAngles().z; };
    // The spinner starts from 0 and ignores the 30 degrees that the star was given.
    EXPECT_EQ(angle(), 0);
    app.Run(5.5);
    // At 2 seconds a turn, 5.5 seconds are 2.75 turns, which leaves 270 degrees. The margin of 6
    // degrees is a thirtieth of a second.
    EXPECT_NEAR(angle(), 270, 6);
    const auto spinner = app.Find("Spinner")->Find<Fenn::UI::Spinner>();
    spinner->Hide();
    app.Run(0.3);
    EXPECT_NEAR(angle(), 270, 6);
    spinner->Show();
    EXPECT_EQ(angle(), 0);
}

TEST(WindowFittingTest, EachPageFillsTheViewport) {
    TestApp app;
    app.Put("room.scene",
            R"({"objects": [{"name": "Canvas", "rect": {}, "components": [{"$type": "Canvas"}], "children": [
        {"name": "View", "rect": {"size": [800, 600]}, "children": [
            {"name": "Row", "rect": {}, "components": [{"$type": "WindowFittingHorizontalLayoutGroup", "viewport": "View"}],
             "children": [{"name": "A", "rect": {}}, {"name": "B", "rect": {}, "active": false}, {"name": "C", "rect": {}}]}]}]}]})");
    app.Open("room");
    const auto width = [&] { return static_cast<RectTransform&>(app.Find("Row")->Place()).SizeDelta(); };
    // B is inactive and takes no room, so the width is 2 * 800. Switching it on gives 3 * 800 at
    // once, without a step in between.
    EXPECT_EQ(width(), Vector2(1600, 600));
    app.Find("View/Row/B")->SetActive(true);
    EXPECT_EQ(width(), Vector2(2400, 600));
}

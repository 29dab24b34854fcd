/*
 * Flings a palette and checks that a touch on it while it glides does not choose the colour
 * underneath, whereas the same touch a little later does.
 */
#include "colouring/activity/ColoringScrollRect.h"
#include "support/Fingers.h"
#include "support/Printers.h"

using Activities::Coloring::ColorButton;

TEST(PaletteTest, APressThatStopsAGlidingPaletteChoosesNothing) {
    TestApp app;
    Fingers fingers(app);
    // The window is 400 wide and the strip 4000, so it can glide by 3600 at most. At x = 300 a
    // finger then meets the strip between 300 and 3900, which is Blue, as that begins at 200. The
    // result does not depend on how far the strip has come.
    app.Put("palette.scene", R"({"objects": [
        {"name": "Events", "components": [{"$type": "EventSystem"}]},
        {"name": "Canvas", "rect": {}, "components": [{"$type": "Canvas"}], "children": [
            {"name": "Palette", "rect": {"anchor": [0, 0], "pivot": [0, 0], "size": [400, 100]}, "components": [
                {"$type": "ColoringScrollRect", "content": "Colours", "vertical": false, "colorButtons": ["Red", "Blue"]}],
             "children": [{"name": "Colours", "rect": {"anchor": [0, 0], "pivot": [0, 0], "size": [4000, 100]}, "children": [
                {"name": "Red", "rect": {"anchor": [0, 0], "pivot": [0, 0], "size": [200, 100]},
                 "components": [{"$type": "Image"}, {"$type": "ColorButton"}]},
                {"name": "Blue", "rect": {"anchor": [0, 0], "pivot": [0, 0], "position": [200, 0], "size": [3800, 100]},
                 "components": [{"$type": "Image"}, {"$type": "ColorButton"}]}]}]}]}]})");
    app.Open("palette");
    const Ref<ColorButton> red = app.Find("Red")->Find<ColorButton>(),
                           blue = app.Find("Blue")->Find<ColorButton>();
    fingers.Fling(Vector2{190, 50}, Vector2{20, 50});
    EXPECT_EQ(ColorButton::CurrentColorButton(), red);
    fingers.Tap(Vector2{300, 50});
    EXPECT_EQ(ColorButton::CurrentColorButton(), red);
    // The tap before has stopped the strip; after this pause the next one counts as a choice.
    app.Run(0.2);
    fingers.Tap(Vector2{300, 50});
    EXPECT_EQ(ColorButton::CurrentColorButton(), blue);
}

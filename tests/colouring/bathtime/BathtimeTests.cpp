/*
 * Paints the bathroom wall with each tool in turn and checks pixels, or the share of white in an
 * area, after each. Places are given in units from the middle of the wall, with y upwards; OnPage
 * turns them into touches and At into pixels. The test is one sequence: colours stay chosen from
 * tool to tool, and later checks look at paint from earlier strokes, until the whale card gives a
 * clean page.
 */
#include "colouring/daubery/LxPaintableSpriteTexture.h"
#include "colouring/painting/LxPaintableManager.h"
#include "platform/drawing/SpriteRenderer.h"
#include "support/Printers.h"
#include "support/RealApp.h"

using testing::Contains;
using testing::Not;

namespace {

constexpr Colour berry(0.91f, 0.376f, 0.478f), skyBlue(0.357f, 0.722f, 0.878f), white;

// The wall in the bathroom: a page of 8.33 by 6.24 units, counted from its middle.
struct BathtimeTest : testing::Test, RealApp {
    Spot OnPage(float x, float y) {
        // 8.33 units times 1.23 are 10.24 of the page's own, which At matches with 123 pixels a
        // unit: At(1, -0.5) reads pixel (635, 323).
        return Spot::InWorld(app.Find("Page")->Place().PointToWorld(Vector3(x, y) * 1.23f));
    }

    Picture Page() {
        return Picture(*app.Find("Page")->Find<Daubery::LxPaintableSpriteTexture>()->Current());
    }
    Colour32 At(float x, float y) { return Page().At(512 + int(x * 123), 384 + int(y * 123)); }
    float White() { return Page().Share(white, 0); }

    void Stroke(std::initializer_list<Vector2> places) {
        fingers.Press(OnPage(places.begin()->x, places.begin()->y));
        app.Step();
        for (const Vector2 place : places) {
            fingers.Move(OnPage(place.x, place.y));
            for (int i = 0; i < 20; ++i) app.Step();
        }
        fingers.Lift();
        app.Step();
    }
    void Choose(const std::string& tool) {
        fingers.Tap(tool + " Button");
        app.Run(0.3);
    }
};

}  // namespace

TEST_F(BathtimeTest, AChildPaintsTheWallWithEachTool) {
    WaitForMenu();
    Play("bathtime_coloring");
    app.RunUntil([&] { return std::ranges::count(ears.Playing(), "welcome (VO)") > 0; }, 4);
    EXPECT_THAT(ears.Playing(), Contains("painting (Music)"));
    Stroke({{-3.5f, 2.5f}, {3.5f, 2.5f}});
    for (const char* card : {"Whale Card", "Boat Card", "Duck Card"}) {
        fingers.Tap(card);
        app.Run(1);
    }
    // The stroke made during the welcome has left nothing; the same stroke paints now.
    EXPECT_EQ(White(), 1);
    Save("1 welcome");
    Stroke({{-3.5f, 2.5f}, {3.5f, 2.5f}});
    EXPECT_EQ(At(0, 2.5f), berry.To32());

    fingers.Tap("Blue");
    Stroke({{-3.5f, 1.7f}, {3.5f, 1.7f}});
    EXPECT_EQ(At(0, 1.7f), skyBlue.To32()) << "the brush takes the colour that is touched";
    Save("2 brush");

    Choose("Chalk");
    Stroke({{-3.5f, 0.8f}, {3.5f, 0.8f}});
    EXPECT_NE(At(0, 0.8f), skyBlue.To32());
    // Chalk leaves gaps, so a band around the stroke is measured: y = 0.8 is row 482, in the
    // middle of 452 to 512.
    EXPECT_LT(Page().Share(white, {100, 452, 820, 60}), 0.7f);
    Save("3 chalk");

    Choose("Stamp");
    Stroke({{-3, -0.4f}, {3, -0.4f}});
    EXPECT_EQ(At(-3, -0.4f), skyBlue.To32());
    EXPECT_EQ(At(0, -0.4f), white.To32()) << "one touch leaves one star";
    Save("4 stamp");

    Choose("Roller");
    fingers.Press(OnPage(-1.5f, -1.2f));
    app.Step();
    fingers.Move(OnPage(3.5f, 0.2f));
    app.Run(0.4);
    // The point lies halfway between press and finger, yet it stays white while the finger is
    // down: the roller paints when it is lifted.
    EXPECT_EQ(At(1, -0.5f), white.To32());
    Save("5 roller held");
    fingers.Lift();
    app.Step();
    EXPECT_EQ(At(1, -0.5f), skyBlue.To32());

    Choose("Wand");
    Stroke({{-3.5f, -2.7f}, {-0.5f, -2.7f}, {-0.5f, -1.2f}, {-3.5f, -1.2f}, {-3.5f, -2.6f}});
    // The area lies inside the loop and not on its path, so the wand has to fill what it encloses.
    EXPECT_LT(Page().Share(white, {130, 60, 230, 100}), 0.8f) << "the loop is empty";
    Save("6 wand");

    Choose("Sponge");
    Stroke({{-3, 2.1f}, {0.5f, 2.1f}});
    // The sponge moves along y = 2.1 and is wide enough to clean the first stroke at 2.5. It stops
    // at x = 0.5, so the berry at 3 remains.
    EXPECT_EQ(At(-1, 2.5f), white.To32());
    EXPECT_EQ(At(3, 2.5f), berry.To32());
    Save("7 sponge");

    const std::shared_ptr<Sprite> duck = app.Find("Outline")->Find<SpriteRenderer>()->GetSprite();
    fingers.Tap("Whale Card");
    app.Run(0.3);
    EXPECT_EQ(White(), 1);
    EXPECT_NE(app.Find("Outline")->Find<SpriteRenderer>()->GetSprite(), duck);
    Save("8 whale");

    Choose("Brush");
    Choose("Sponge");
    fingers.Tap("Red");  // brings back the brush
    app.Run(0.3);
    Save("8 brush again");
    fingers.DragTwo(OnPage(-3.5f, 2), OnPage(3, 2), OnPage(-3.5f, 0), OnPage(3, 0));
    EXPECT_EQ(At(-1, 2), berry.To32());
    EXPECT_EQ(At(-1, 0), berry.To32());
    // The row between the two fingers stays white, so their strokes are not joined to each other.
    EXPECT_EQ(At(-1, 1), white.To32());

    fingers.Press(OnPage(-3.5f, -2), 1);
    app.Run(0.1);
    EXPECT_EQ(At(-3.5f, -2), berry.To32());
    // A second finger changes the tool while the first is still down. The first then wipes the
    // spot it had painted, and the sound of the brush has to end too.
    fingers.Press("Sponge Button", 2);
    app.Step();
    fingers.Lift(2);
    app.Step();
    fingers.Move(OnPage(3, -2), 1);
    app.Run(0.4);
    EXPECT_EQ(At(-3.5f, -2), white.To32()) << "the finger goes on with the sponge";
    EXPECT_EQ(At(2, -2), white.To32());
    fingers.Lift(1);
    app.Run(0.2);
    EXPECT_THAT(ears.Playing(), Not(Contains("brush (SFX)")));
    Save("9 two fingers");

    Leave();
    // Leaving takes the page and the paint manager out of the world.
    EXPECT_FALSE(app.Find("Page"));
    EXPECT_FALSE(app.World().Find<Smearcore::LxPaintableManager>());
}

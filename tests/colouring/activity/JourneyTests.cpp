/*
 * Plays the colouring activity from the menu to its end and checks single pixels of the paint, the
 * sounds that are playing and the record sent at the end. The helpers take points of the 1024 by
 * 768 drawing and turn them into places to touch or pixels to read. The long test is one journey:
 * the tool, the colour and the paint that a step leaves behind are what the next steps start from,
 * so moving a step changes what later ones expect.
 */
#include "colouring/daubery/LxPaintableSpriteTexture.h"
#include "platform/drawing/SpriteRenderer.h"
#include "support/Printers.h"
#include "support/RealApp.h"

namespace {

constexpr Colour red(0.91f, 0.376f, 0.478f), yellow(1, 0.788f, 0.302f), white;

struct ColoringBookTest : testing::Test, RealApp {
    // A point of the drawing, which counts from its upper left corner.
    Spot OnPage(float x, float y) {
        const Box page = app.Find("Paint")->Find<SpriteRenderer>()->Bounds();
        // World y grows upwards, so y is turned over: (512, 384) is the middle of the page, and y
        // = 0 is its upper edge.
        return Spot::InWorld(page.Min() + Vector3(x / 1024 * page.Size().x, (1 - y / 768) * page.Size().y));
    }
    Colour32 At(int x, int y) {
        // The texture counts its rows from below: row 0 of the drawing is row 767 here.
        return Picture(*app.Find("Paint")->Find<Daubery::LxPaintableSpriteTexture>()->Current())
            .At(x, 767 - y);
    }
    void WaitForPage() {
        app.RunUntil([this] { return CanTouch("Next"); });
        app.Run(0.6);
    }
    // The finger stays down at the end, so that a test can listen to the brush. The caller has to
    // lift it.
    void Stroke(std::initializer_list<Vector2> places) {
        fingers.Press(OnPage(places.begin()->x, places.begin()->y));
        app.Step();
        for (const Vector2 place : places) {
            fingers.Move(OnPage(place.x, place.y));
            app.Run(0.35);
        }
    }
    bool IsHeard(const std::string& sound) { return std::ranges::count(ears.Playing(), sound) > 0; }
};

}  // namespace

TEST_F(ColoringBookTest, AChildColoursABookAtTheBeach) {
    WaitForMenu();
    Play("beach_coloring");
    Save("1 opening");
    WaitForPage();
    EXPECT_TRUE(IsHeard("beach (Music)"));
    EXPECT_TRUE(IsHeard("fish (VO)"));
    Save("2 fish");
    // Nothing is touched until both prompts have been heard.
    app.RunUntil([this] { return IsHeard("choose-1 (VO)") || IsHeard("choose-2 (VO)"); }, 20);
    app.RunUntil([this] { return IsHeard("nudge-1 (VO)") || IsHeard("nudge-2 (VO)"); }, 22);

    // The stroke crosses a line of the fish between 450 and 330, and the paint stays on the side
    // where the finger went down.
    Stroke({{500, 384}, {200, 384}});
    EXPECT_TRUE(IsHeard("brush (SFX)"));
    Save("3 a stroke");
    fingers.Lift();
    app.Run(0.2);
    EXPECT_FALSE(IsHeard("brush (SFX)"));
    EXPECT_EQ(At(450, 384), red.To32());
    EXPECT_EQ(At(330, 384), white.To32()) << "behind the line";

    fingers.Tap("Colour 3");
    // Each finger keeps to the region it started in. The first passes over 450 on its way from 700
    // to 300 and leaves the red there; the second starts at 840 and colours 860, but not 930.
    fingers.DragTwo(OnPage(700, 384), OnPage(300, 384), OnPage(840, 384), OnPage(960, 384), 40);
    app.Run(0.3);
    EXPECT_EQ(At(670, 384), yellow.To32());
    EXPECT_EQ(At(860, 384), yellow.To32());
    EXPECT_EQ(At(450, 384), red.To32());
    EXPECT_EQ(At(930, 384), white.To32());
    Save("4 two fingers");

    fingers.Tap("Bucket Button");
    app.RunUntil([this] { return IsHeard("bucket (VO)"); }, 2);
    fingers.Tap(OnPage(300, 300));
    app.Run(0.1);
    EXPECT_EQ(At(330, 430), yellow.To32());
    EXPECT_EQ(At(430, 300), white.To32());
    Save("5 bucket");

    fingers.Tap("Next");
    WaitForPage();
    EXPECT_TRUE(IsHeard("boat (VO)"));
    EXPECT_EQ(At(330, 430), white.To32());
    Save("6 boat");

    fingers.Tap("Empty Sheet");
    fingers.Tap("Pen Button");
    // Without lines nothing stops the brush; (500, 400) is halfway along the stroke.
    Stroke({{300, 300}, {700, 500}});
    fingers.Lift();
    app.Run(0.1);
    EXPECT_EQ(At(500, 400), yellow.To32());
    fingers.Tap("Eraser Button");
    fingers.Tap("Colour 3");
    Stroke({{300, 500}, {700, 700}});
    fingers.Lift();
    app.Run(0.1);
    EXPECT_EQ(At(500, 600), yellow.To32()) << "A touched colour brings back the pen.";
    Save("7 empty sheet");
    fingers.Tap("Wipe");
    app.Run(0.1);
    EXPECT_EQ(At(500, 400), white.To32());

    fingers.Tap("Eraser Button");
    // The names only label a failure. That the third turn is back at the fish shows in the
    // record's image.
    for (const char* page : {"crab", "castle", "fish"}) {
        SCOPED_TRACE(page);
        fingers.Tap("Next");
        WaitForPage();
    }
    Stroke({{480, 384}, {420, 384}});
    fingers.Lift();
    app.Run(0.1);
    EXPECT_EQ(At(450, 384), yellow.To32()) << "An empty page needs no eraser.";
    fingers.Tap("Bucket Button");
    app.Run(0.2);
    fingers.Tap(OnPage(300, 300));
    fingers.Tap(OnPage(800, 384));
    app.Run(0.2);
    Save("8 fish again");

    Leave();
    EXPECT_FALSE(IsHeard("beach (Music)"));
    EXPECT_FALSE(IsHeard("splash (SFX)"));
    // The record may come some time after leaving, and front needs one to be there.
    app.RunUntil([&] { return !Records("coloring_end").empty(); });
    EXPECT_EQ(Records("coloring_end").size(), 1);
    const Json record = Records("coloring_end").front();
    EXPECT_EQ(record["theme"], "beach");
    EXPECT_EQ(record["image"], "fish");
    // The bucket was used three times in all, twice of them on this last sheet. The one wipe makes
    // one refresh; turning pages and the empty sheet add none.
    EXPECT_EQ(record["fills"], 2);
    EXPECT_EQ(record["colors"], 2);
    EXPECT_EQ(record["refreshes"], 1);

    Play("rocketship_coloring");
    WaitForPage();
    Stroke({{366, 540}, {366, 600}});
    fingers.Lift();
    app.Run(0.1);
    EXPECT_EQ(At(366, 560), red.To32()) << "the first tool works at once on the next visit";
    Save("9 rocket");
    Leave();
}

TEST(ColoringBookPhoneTest, TheSheetIsWipedAndCountedOnce) {
    // Built here and not by the fixture, because the screen's density has to be given at the
    // start.
    RealApp phone({.dotsPerInch = 400});
    phone.WaitForMenu();
    phone.Play("beach_coloring");
    phone.app.RunUntil([&] { return phone.CanTouch("Wipe"); });
    const auto middle = [&] {
        return Picture(*phone.app.Find("Paint")->Find<Daubery::LxPaintableSpriteTexture>()->Current())
            .At(500, 400);
    };
    phone.fingers.Hold("Paint", 0.1);
    EXPECT_EQ(middle(), red.To32());
    phone.fingers.Tap("Wipe");
    phone.app.Run(0.1);
    EXPECT_EQ(middle(), white.To32());
    phone.Leave();
    phone.app.RunUntil([&] { return !phone.Records("coloring_end").empty(); });
    EXPECT_EQ(phone.Records("coloring_end").front()["refreshes"], 1);
}

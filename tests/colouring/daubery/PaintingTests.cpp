#include "colouring/Easel.h"
#include "colouring/daubery/LxHitScreen2D.h"
#include "colouring/daubery/LxHitScreenFill2D.h"
#include "colouring/daubery/LxMaskSprite.h"

using Daubery::LxHitScreen2D;
using Daubery::LxHitScreenFill2D;
using Daubery::LxPaintDecal2D;
using Smearcore::LxPaintableManager;
using Smearcore::LxStateManager;

namespace {

struct PaintingTest : EaselTest {};

// Pixels of the page that lie under a pixel of the screen.
constexpr Vector2 pageCorner{390, 200};

}  // namespace

TEST_F(PaintingTest, TheFirstDabShowsInTheFrameOfTheTouch) {
    Set(Brush());
    fingers.Press(Vector2{600, 420});
    app.Step();
    const Picture screen = Screen("touched");
    EXPECT_EQ(screen.At(600, 420), plum.To32());
    EXPECT_EQ(screen.At(617, 420), plum.To32());
    EXPECT_EQ(screen.At(622, 420), cream.To32());
}

TEST_F(PaintingTest, TwoFingersPaintSmoothLinesHoweverFastTheyFly) {
    Set(Brush());
    fingers.Press(Vector2{420, 450}, 1);
    fingers.Press(Vector2{420, 300}, 2);
    app.Step();
    fingers.Move(Vector2{860, 450}, 1);
    fingers.Move(Vector2{860, 350}, 2);
    for (int i = 0; i < 25; ++i) app.Step();
    const Picture paper = Paper("two");
    EXPECT_EQ(paper.Share(plum, {30, 235, 435, 30}, 0), 1) << "the upper line has gaps";
    EXPECT_EQ(paper.Share(plum, {30, 100, 10, 5}, 0), 1);
    EXPECT_EQ(paper.Share(plum, {455, 145, 10, 5}, 0), 1);
    EXPECT_EQ(paper.Share(cream, {0, 180, 500, 40}, 0), 1) << "the fingers share a line";
}

TEST_F(PaintingTest, OnAMovedTurnedAndMirroredPageTheDabLiesUnderTheFinger) {
    Set(Brush(), R"("group": 0)",
        R"("position": [1, 0.5, 0], "rotation": [0, 0, 30], "scale": [-1.2, 0.7, 1], )");
    fingers.Press(Vector2{700, 500});
    app.Step();
    const Picture screen = Screen("mirrored");
    EXPECT_EQ(screen.At(700, 500), plum.To32());
    for (const Vector2 way : {Vector2{17, 0}, {-17, 0}, {0, 17}, {0, -17}})
        EXPECT_EQ(screen.At(700 + int(way.x), 500 + int(way.y)), plum.To32());
    EXPECT_NEAR(screen.Count(plum, 8), 3.14f * 19 * 19, 80) << "the brush is round in the world";
}

TEST_F(PaintingTest, ABrushWithoutExtentPaintsNothing) {
    Set(Brush(R"("radius": 0, "color": "#6B4E9B")"));
    Stroke({{500, 400}, {700, 400}});
    EXPECT_EQ(Paper().Share(cream, 0), 1);
}

TEST_F(PaintingTest, PaintStaysWithinThePictureAndInsideMasks) {
    // The left half of the page is clear, and half of the rest is under a mask.
    PutSprite("page", {500, 400}, [](Vector2 at) { return at.x < 0.5f ? Colour(1, 1, 1, 0) : cream; });
    PutSprite("mask", {100, 100},
              [](Vector2 at) { return at.y < 0.5f ? Colour(1, 1, 1, 1) : Colour(0, 0, 0, 1); });
    Set(Brush(R"("radius": 4, "color": "#6B4E9B")") +
        R"(, {"name": "Mask", "position": [0, 0, 0], "scale": [10, 4, 1], "components": [
               {"$type": "SpriteRenderer", "sprite": "mask", "enabled": false}, {"$type": "LxMaskSprite"}]})");
    fingers.Tap(Vector2{640, 400});
    const Picture masked = Paper("masked");
    EXPECT_EQ(masked.Count(plum, {250, 0, 250, 195}, 0), 250 * 195) << "below the middle the mask is open";
    EXPECT_EQ(masked.Count(cream, {250, 205, 250, 195}, 0), 250 * 195);
    EXPECT_EQ(masked.Count(Colour(1, 1, 1, 0), {0, 0, 250, 400}, 0), 250 * 400);

    app.Find("Mask")->SetActive(false);
    fingers.Tap(Vector2{640, 400});
    EXPECT_EQ(Paper("open").Count(plum, {250, 0, 250, 400}, 0), 250 * 400)
        << "a mask that has gone holds nothing back";
}

TEST_F(PaintingTest, AStrokeThatBeginsBesideThePageIsRefusedAndOneThatLeavesItGoesOn) {
    Set(Brush());
    app.Find("Brush")->Find<LxHitScreen2D>()->OnFingerDown().Add(
        [&](bool down) { told += down ? "+" : "-"; });
    Stroke({{300, 400}, {700, 400}});
    EXPECT_EQ(Paper().Share(cream, 0), 1);
    EXPECT_EQ(told, "");

    Stroke({{700, 450}, {1000, 450}, {1000, 350}, {700, 350}});
    const Picture paper = Paper("left and came back");
    EXPECT_EQ(paper.Share(plum, {320, 240, 175, 20}, 0), 1);
    EXPECT_EQ(paper.Share(plum, {320, 140, 175, 20}, 0), 1);
    EXPECT_EQ(told, "+-");
}

TEST_F(PaintingTest, AToolSwitchedOffInMidStrokeEndsItAndForgetsTheFinger) {
    Set(Brush());
    const Ref<SceneObject> brush = app.Find("Brush");
    brush->Find<LxHitScreen2D>()->OnFingerDown().Add(app.Find("Camera").Get(),
                                                     [&](bool down) { told += down ? "+" : "-"; });
    fingers.Press(Vector2{450, 250});
    app.Step();
    brush->SetActive(false);
    EXPECT_EQ(told, "+-");
    fingers.Lift();
    app.Step();
    app.Step();
    brush->SetActive(true);
    fingers.Press(Vector2{850, 550});
    app.Step();
    app.Step();
    const Picture paper = Paper("no streak");
    EXPECT_LT(paper.Count(plum, 0), 2 * 3.2f * 20 * 20);
    EXPECT_EQ(paper.At(460, 350), plum.To32());
    EXPECT_EQ(told, "+-+");
}

TEST_F(PaintingTest, TheRulerShowsItsLineUntilTheFingerLifts) {
    Set(Tool(
        "Ruler",
        R"("$type": "LxHitScreenLine2D", "frequency": "StartAndEnd", "connector": {"connectHits": true})",
        R"("radius": 0.1, "color": "#6B4E9B")"));
    fingers.Press(Vector2{450, 300});
    app.Step();
    fingers.Move(Vector2{850, 500});
    for (int i = 0; i < 25; ++i) app.Step();
    EXPECT_EQ(Screen("shown").At(650, 400), plum.To32());
    EXPECT_EQ(Paper().Share(cream, 0), 1) << "it is painted already";
    EXPECT_FALSE(The<LxStateManager>().CanUndo()) << "a preview can be undone";
    fingers.Lift();
    app.Step();
    EXPECT_EQ(Paper("painted").At(260, 200), plum.To32());
    EXPECT_TRUE(The<LxStateManager>().CanUndo());
}

TEST_F(PaintingTest, ALassoFillsWhatItGoesRound) {
    const auto count = [](std::vector<Vector2> path) {
        int inside = 0;
        for (int y = 0; y <= 100; y += 5)
            for (int x = 0; x <= 100; x += 5)
                inside += LxHitScreenFill2D::Contains(path, {float(x), float(y)});
        return inside;
    };
    EXPECT_EQ(count({{0, 0}, {100, 0}, {100, 100}, {0, 100}}), 400);
    EXPECT_EQ(count({{0, 0}, {100, 0}, {0, 100}}), 210);
    EXPECT_EQ(count({{0, 0}, {100, 100}}), 0);

    Set(Tool("Lasso", R"("$type": "LxHitScreenFill2D", "_paintableArea": "Page", "fillSpacing": 40)",
             R"("radius": 0.1, "color": "#6B4E9B")"));
    Stroke({{480, 260}, {800, 260}, {800, 540}, {480, 540}, {480, 280}});
    const Picture paper = Paper("filled");
    EXPECT_GT(paper.Count(plum, {130, 100, 240, 200}, 8), 20 * 250) << "its middle is empty";
    EXPECT_EQ(paper.Share(cream, {0, 0, 60, 400}, 0), 1) << "it fills what lies outside";
}

TEST_F(PaintingTest, StrokesCanBeUndoneAndDoneAgain) {
    for (const std::string mode : {"FullTextureCopy", "LocalCommandCopy"}) {
        SCOPED_TRACE(mode);
        Set(Brush(), R"("undoRedo": ")" + mode + "\"");
        LxStateManager& states = The<LxStateManager>();
        const auto strokes = [&] {
            std::string seen;
            const Picture paper = Paper();
            for (int i = 0; i < 12; ++i) seen += paper.At(20 + 38 * i, 200) == plum.To32() ? 'x' : '.';
            return seen;
        };
        EXPECT_FALSE(states.CanUndo());
        for (int i = 0; i < 12; ++i) fingers.Tap(pageCorner + Vector2{20 + 38.0f * float(i), 200});
        EXPECT_EQ(strokes(), "xxxxxxxxxxxx");
        states.UndoAll();
        EXPECT_EQ(strokes(), "xxxxxxxxxxx.");
        states.UndoAll();
        EXPECT_EQ(strokes(), "xxxxxxxxxx..");
        states.RedoAll();
        states.RedoAll();
        EXPECT_EQ(strokes(), "xxxxxxxxxxxx");
        EXPECT_FALSE(states.CanRedo());
        while (states.CanUndo()) states.UndoAll();
        const std::string oldest =
            mode == "FullTextureCopy" ? "xx.........." : "............";  // ten are kept
        EXPECT_EQ(strokes(), oldest);

        fingers.Tap(pageCorner + Vector2{20 + 38 * 11, 200});
        EXPECT_FALSE(states.CanRedo()) << "paint has a new future";
        EXPECT_EQ(strokes().back(), 'x');
        states.UndoAll();
        EXPECT_EQ(strokes(), oldest);
    }
}

TEST_F(PaintingTest, APageIsThereAgainAtTheNextStart) {
    const std::string page = R"("saveLoad": "Automatic", "saveName": "my page")";
    Set(Brush(), page);
    fingers.Tap(Vector2{640, 400});
    const Picture before = Paper();
    app.Restart();
    The<Display>();
    Set(Brush(), page);
    EXPECT_EQ(Paper("again").Count(plum, 0), before.Count(plum, 0));
    EXPECT_GT(before.Count(plum, 0), 1000);
}

TEST_F(PaintingTest, APageThatCannotBeReadBeginsAnew) {
    const std::string png = "iVBORw0KGgo=";  // an end too early
    for (const std::string& stored : {std::string("damaged!"), png}) {
        The<Preferences>().SetText(stored, stored);
        app.Expect(stored == png ? "gets no new picture" : "The picture kept as 'damaged!' cannot be read");
        Set(Brush(), R"("saveLoad": "Automatic", "saveName": ")" + stored + "\"");
        EXPECT_EQ(Paper().Share(cream, 0), 1);
        fingers.Tap(Vector2{640, 400});
        EXPECT_EQ(Paper().At(250, 200), plum.To32());
    }
}

TEST_F(PaintingTest, ARendererWithoutASpriteWaitsForOne) {
    app.Expect("doesn't have a suitable SpriteRenderer, so it cannot be painted.");
    Set(Brush() + R"(, {"name": "Bare", "components": [{"$type": "LxPaintableSprite"}]},
        {"name": "Empty", "components": [{"$type": "SpriteRenderer"}, {"$type": "LxPaintableSprite"}]})");
    EXPECT_FALSE(app.Find("Empty")->Find<Daubery::LxPaintableSprite>()->IsActivated());
    fingers.Tap(Vector2{640, 400});
    EXPECT_EQ(Paper().At(250, 200), plum.To32());
}

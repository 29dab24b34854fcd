/*
 * Opens small scenes and compares the places and sizes of rectangles with sums worked out by hand.
 * On the default screen of 1280 by 800 one unit of an overlay canvas is one pixel, with the origin
 * at the lower left. Reading a place lays out whatever has become stale, so the tests change
 * something and read at once, without stepping the app. A layout group defined here shows that the
 * built-in ones can be extended and used by name in a scene.
 */
#include <gtest/gtest.h>

#include "platform/base/Errors.h"
#include "platform/description/Register.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/LayoutGroups.h"
#include "support/Printers.h"
#include "support/TestApp.h"

namespace {

// As wide as its viewport for each page that shows.
class Pages : public HorizontalLayoutGroup {
public:
    // The base class has to place the children first. The group's own size is then set from the
    // number of its members, and the vertical pass does the same.
    void ArrangeHorizontally() override {
        HorizontalLayoutGroup::ArrangeHorizontally();
        Adjust();
    }
    void ArrangeVertically() override {
        HorizontalLayoutGroup::ArrangeVertically();
        Adjust();
    }

    Ref<RectTransform> viewport;

private:
    // Members() leaves out inactive children. With a viewport of 800 by 600, two members give 1600
    // by 600 and three give 2400 by 600. The size delta equals the size only while the anchors
    // coincide, as they do by default.
    void Adjust() { Rectangle().SetSizeDelta(viewport->Size() * Vector2{float(Members().size()), 1}); }

    BOOST_DESCRIBE_CLASS(Pages, (HorizontalLayoutGroup), (viewport), (), ())
};
PLATFORM_REGISTER(Pages)

struct LayoutTest : testing::Test {
    // A scene with a canvas that holds these objects.
    void Open(const std::string& objects) {
        app.Put("ui.scene",
                R"({"objects": [{"name": "Canvas", "rect": {}, "components": [{"$type": "Canvas"}],
                                "children": [)" +
                    objects + "]}]}");
        app.Open("ui");
    }
    // The cast is to a reference, so an object without a rectangle makes it throw std::bad_cast.
    RectTransform& At(const std::string& path) {
        return dynamic_cast<RectTransform&>(app.Find(path)->Place());
    }
    // The first corner is the lower left one, and the one with index 2 is the upper right.
    Vector2 Corner(const std::string& path) { return At(path).WorldCorners()[0].XY(); }

    TestApp app;
};

}  // namespace

TEST_F(LayoutTest, RectanglesHangOnTheirAnchorsInPixelsOfTheScreen) {
    Open(
        R"({"name": "Home", "rect": {"anchor": [0, 1], "pivot": [0, 1], "position": [20, -20], "size": [90, 60]}},
            {"name": "Page", "rect": {"margins": [100, 50, 200, 10]}, "children": [
                {"name": "Dot", "rect": {"size": [10, 10]}}]})");
    // The anchor is the screen's upper left corner, (0, 800). The position moves the rectangle's
    // upper left corner to (20, 780), and its height of 60 puts the lower edge at 720.
    EXPECT_EQ(Corner("Home"), Vector2(20, 720));
    EXPECT_EQ(At("Home").WorldCorners()[2].XY(), Vector2(110, 780));
    // The margins are left, bottom, right and top: 1280 - 100 - 200 = 980 and 800 - 50 - 10 = 740.
    EXPECT_EQ(At("Page").Size(), Vector2(980, 740));
    EXPECT_EQ(At("Dot").Position().XY(), Vector2(590, 420));
    EXPECT_EQ(At("Page").OffsetMax(), Vector2(-200, -10));
    EXPECT_TRUE(At("Home").Contains({20, 720}));
    // The lower left corner belongs to the rectangle but the right edge at 110 does not, so
    // neighbours that touch do not share a point.
    EXPECT_FALSE(At("Home").Contains({110, 730}));

    // Moved as a plain transform, it still hangs on its anchor.
    At("Dot").SetPosition({600, 420});
    EXPECT_EQ(At("Dot").AnchoredPosition(), Vector2(10, 0));
    At("Page").SetOffsets({0, 0}, {0, 0});
    // The page now fills the screen, whose middle is (640, 400). The dot keeps its distance of
    // (10, 0) from its anchor, not its place on the screen.
    EXPECT_EQ(At("Dot").Position().XY(), Vector2(650, 400));
    At("Dot").Object().SetParent(&At("Home").Object(), Keep::World);
    EXPECT_EQ(At("Dot").Position().XY(), Vector2(650, 400));
}

TEST(LayoutOnALargeScreen, UnitsGrowWithTheScreen) {
    TestApp app({.screenSize = {2000, 1000}});
    app.Put("ui.scene", R"({"objects": [{"name": "Canvas", "rect": {}, "components": [{"$type": "Canvas"}],
        "children": [{"name": "Dot", "rect": {"anchor": [1, 0], "size": [100, 100]}}]}]})");
    app.Open("ui");
    // Compared with 1280 by 800, the screen is 1.5625 times as wide and 1.25 times as high, and
    // the smaller factor is taken.
    EXPECT_FLOAT_EQ(app.Find("Canvas")->Find<Canvas>()->ScaleFactor(), 1.25f);
    const auto corners = dynamic_cast<RectTransform&>(app.Find("Dot")->Place()).WorldCorners();
    // The dot's middle is on the corner at (2000, 0). Its 100 units are 125 pixels here, so it
    // reaches 62.5 to each side.
    EXPECT_EQ(corners[0].XY(), Vector2(1937.5f, -62.5f));
    EXPECT_EQ(corners[2].XY(), Vector2(2062.5f, 62.5f));
}

TEST_F(LayoutTest, ReadingAPlaceLaysOutWhatIsStaleAlsoWhereNothingIsActive) {
    Open(R"({"name": "Tray", "active": false, "rect": {"anchor": [0, 0], "pivot": [0, 0], "size": [500, 100]},
             "components": [{"$type": "HorizontalLayoutGroup", "spacing": 10, "padding": [5, 0, 5, 0]}],
             "children": [{"name": "A", "rect": {"size": [50, 50]}}, {"name": "B", "rect": {"size": [60, 50]}},
                          {"name": "C", "rect": {"size": [70, 50]}}]})");
    // Padding 5, then 50 and 60 for the first two children with a gap of 10 after each: 5 + 50 +
    // 10 + 60 + 10 = 135. They hang from the top of the tray, so their lower edge is at 100 - 50.
    EXPECT_EQ(Corner("C"), Vector2(135, 50));
    app.Find("A")->SetActive(false);
    // An inactive child takes neither space nor a gap: 5 + 60 + 10 = 75.
    EXPECT_EQ(Corner("C"), Vector2(75, 50));
    app.Find("B")->MoveLast();
    EXPECT_EQ(Corner("B"), Vector2(85, 50));
    At("C").SetSize({100, 50});
    EXPECT_EQ(Corner("B"), Vector2(115, 50));

    // A disabled group leaves its children where they are. From here on they keep a place set by
    // hand, and a new order moves nothing.
    app.Find("Tray")->Find<LayoutGroup>()->SetEnabled(false);
    At("B").SetAnchoredPosition({0, 0});
    app.Find("C")->MoveLast();
    EXPECT_EQ(Corner("C"), Vector2(5, 50));
    EXPECT_EQ(At("B").AnchoredPosition(), Vector2(0, 0));
}

TEST_F(LayoutTest, GroupsFillAndFitAndStandInEachOther) {
    Open(R"({"name": "List", "rect": {"anchor": [0, 1], "pivot": [0, 1], "size": [400, 0]},
             "components": [{"$type": "VerticalLayoutGroup", "spacing": 10, "widths": "Filling", "heights": "Wished"},
                            {"$type": "SizeFitter", "fitsWidth": false}],
             "children": [
                {"name": "Grid", "rect": {}, "components": [
                    {"$type": "GridLayoutGroup", "cellSize": [150, 40], "spacing": [20, 20], "alignment": "Top"}],
                 "children": [{"rect": {}}, {"rect": {}}, {"name": "Third", "rect": {}}]},
                {"name": "Foot", "rect": {"size": [10, 30]}}]})");
    // Two cells and a gap are 320 wide, while a third would need 490 of the 400. Three cells
    // therefore make two rows: 40 + 20 + 40 = 100.
    EXPECT_EQ(At("Grid").Size(), Vector2(400, 100));
    // The fitter sets the height alone: the grid's 100, the gap of 10 and the foot's 30. This
    // needs the grid's height first, so the inner group has to be measured before the outer one.
    EXPECT_EQ(At("List").Size(), Vector2(400, 140));
    EXPECT_EQ(At("Foot").Size(), Vector2(400, 30));
    EXPECT_EQ(Corner("Foot"), Vector2(0, 660));
    // The block of 320 is centred in 400, which leaves 40 on the left. The second row ends 100
    // below the top of the screen.
    EXPECT_EQ(Corner("Third"), Vector2(40, 700));
}

TEST_F(LayoutTest, AGroupCanBeExtended) {
    Open(R"({"name": "View", "rect": {"size": [800, 600]}, "children": [
                {"name": "Strip", "rect": {}, "components": [{"$type": "Pages", "viewport": "View"}],
                 "children": [{"rect": {}}, {"rect": {}}, {"name": "Last", "active": false, "rect": {}}]}]})");
    EXPECT_EQ(At("Strip").SizeDelta(), Vector2(1600, 600));
    app.Find("Last")->SetActive(true);
    EXPECT_EQ(At("Strip").SizeDelta(), Vector2(2400, 600));
}

TEST_F(LayoutTest, ACanvasInFrontOfACameraFollowsIt) {
    app.Put("ui.scene", R"({"objects": [
        {"name": "Eye", "position": [3, 1, -10], "components": [{"$type": "Camera", "orthographicSize": 4}]},
        {"name": "Canvas", "rect": {}, "components": [{"$type": "Canvas", "mode": "Camera", "camera": "Eye"}],
         "children": [{"name": "Dot", "rect": {"anchor": [1, 1], "size": [100, 100]}}]}]})");
    app.Open("ui");
    // The camera shows 4 units above its middle and 4 * 1280 / 800 = 6.4 to the right. The upper
    // right corner is thus (3 + 6.4, 1 + 4).
    EXPECT_EQ(At("Dot").Position(), Vector3(9.4f, 5, 0));
    app.Find("Eye")->Place().SetPosition({0, 0, -10});
    EXPECT_EQ(At("Dot").Position(), Vector3(6.4f, 4, 0));
    EXPECT_EQ(At("Dot").ScreenToLocal({1280, 800}), Vector2(0, 0));
    app.Find("Canvas")->Find<Canvas>()->SetMode(Canvas::Mode::Overlay);
    // In overlay mode the same corner is measured in pixels again.
    EXPECT_EQ(At("Dot").Position(), Vector3(1280, 800, 0));
}

TEST_F(LayoutTest, CopiesOfATemplateHangOnTheirNewParent) {
    Open(R"({"name": "Tray", "rect": {"anchor": [0, 0], "pivot": [0, 0], "size": [500, 100]}})");
    app.Put("slot.template",
            R"({"name": "Slot", "rect": {"anchor": [1, 1], "position": [-50, -50], "size": [80, 80]},
                                 "children": [{"name": "Dot", "rect": {"margins": [10, 10, 10, 10]}}]})");
    app.Copy("slot", {.parent = app.Find("Tray").Get()});
    // The anchor is the tray's upper right corner, (500, 100). The middle is 50 further in on both
    // axes, at (450, 50), and half of 80 leads to (410, 10).
    EXPECT_EQ(Corner("Slot"), Vector2(410, 10));
    EXPECT_EQ(At("Dot").Size(), Vector2(60, 60));
    const Ref<SceneObject> twin = app.World().Copy(*app.Find("Slot"), {.parent = app.Find("Canvas").Get()});
    // The copy is called Slot like its model. A name of its own lets the lookup by path find the
    // right one.
    twin->SetName("Twin");
    // The copy keeps its anchor and offset but hangs on the whole canvas now: 1280 - 50 - 40 =
    // 1190 and 800 - 50 - 40 = 710.
    EXPECT_EQ(Corner("Twin"), Vector2(1190, 710));
}

TEST_F(LayoutTest, APartOfTheUiNeedsARectangle) {
    app.Put("bad.scene", R"({"objects": [{"name": "Sun", "components": [{"$type": "Image"}]}]})");
    // The missing rectangle is reported while the scene opens, not when the image is first laid
    // out or drawn.
    EXPECT_THROW(app.Open("bad"), StateError);
}

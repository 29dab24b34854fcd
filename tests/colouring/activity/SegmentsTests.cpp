/*
 * Checks how a drawing is divided into regions and how coloured regions are counted. Regions
 * paints a page from rows of characters, lets the masker work on it in an app of its own and
 * writes the region numbers back as text in the same layout.
 */
#include "colouring/activity/ColoringBookMasker.h"
#include "colouring/activity/ColoringPaintableAnalyzer.h"
#include "support/Printers.h"

using namespace Daubery::ColoringBook;

namespace {

// '#' is a line, 'o' as opaque as can still be painted, 'O' a little more, and '.' clear. The first row is
// the upper one, as on the page.
std::string Regions(const std::vector<std::string>& drawing, int feather) {
    TestApp app;
    const int width = int(drawing[0].size()), height = int(drawing.size());
    std::string pixels =
        fmt::format("{{\"width\": {}, \"height\": {}, \"readable\": true}}\n", width, height);
    // Image rows are stored from below, so the last string goes first; the result is read from the
    // top row down again.
    for (int y = height - 1; y >= 0; --y)
        for (const char dot : drawing[size_t(y)])
            pixels += {0, 0, 0, char(dot == '#' ? 255 : dot == 'o' ? 191 : dot == 'O' ? 192 : 0)};
    app.Put("drawing.sprite", pixels);
    app.Put("page.scene", fmt::format(R"({{"objects": [{{"name": "Page", "components": [
        {{"$type": "SpriteRenderer", "sprite": "drawing"}},
        {{"$type": "ColoringBookMasker", "outlineRenderer": ".", "feather": {}}}]}}]}})",
                                      feather));
    app.Open("page");
    const auto masker = app.Find("Page")->Find<ColoringBookMasker>();
    masker->CheckMask();
    std::string found;
    for (int y = height - 1; y >= 0; --y) {
        // One digit for each pixel, so a drawing may have 9 regions at most.
        for (int x = 0; x < width; ++x) found += char('0' + masker->GetSegment(x, y));
        if (y > 0) found += '/';
    }
    return found;
}

}  // namespace

TEST(SegmentsTest, RegionsTouchBySidesAndAreNumberedFromBelow) {
    // Region 2 meets 1 and 3 only at corners, which does not join them.
    EXPECT_EQ(Regions({"..#", "##.", "..#"}, 0), "330/002/110");
    EXPECT_EQ(Regions({".#.", ".#.", "..."}, 0), "101/101/111") << "around the end of a line";
    EXPECT_EQ(Regions({".oO."}, 0), "1102");
}

TEST(SegmentsTest, EachReachesOnePixelIntoItsLines) {
    EXPECT_EQ(Regions({".###."}, 1), "11022");
    EXPECT_EQ(Regions({".#."}, 1), "112") << "the left one comes first";
    EXPECT_EQ(Regions({".", "#", "."}, 1), "2/1/1") << "and the one below before the one above";
    // The feather sets the reach: with 2, both sides fill a line of four pixels completely.
    EXPECT_EQ(Regions({".####."}, 2), "111222");
}

TEST(SegmentsTest, OnlyWhatIsColouredToTheLastPixelCounts) {
    const Colour32 white{250, 250, 250}, yellowish{255, 249, 255, 1}, clear{0, 0, 0, 0}, red{255, 0, 0};
    const std::vector<Colour32> pixels = {red, yellowish, red, white, red, clear};
    // Two pixels for each region. Only region 1 counts: its second pixel has green at 249 and
    // alpha 1, just enough to be neither white nor clear. The 250s leave region 2 unfinished and
    // the clear pixel region 3.
    const std::vector<int> regions = {1, 1, 2, 2, 3, 3};
    EXPECT_EQ(ColoringPaintableAnalyzer(pixels, regions).CalculateColoredSegmentsCount(3), 1);
    EXPECT_EQ(ColoringPaintableAnalyzer(pixels, {}).CalculateColoredSegmentsCount(3), 0);
    EXPECT_EQ(ColoringPaintableAnalyzer(pixels, regions).GetUsedColorCount(std::vector{red, white, clear}),
              2);
}

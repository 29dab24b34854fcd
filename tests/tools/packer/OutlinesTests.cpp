#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "support/Printers.h"
#include "tools/packer/Outlines.h"

using testing::ElementsAre;
using testing::UnorderedElementsAre;

namespace {

// Each letter stands for ten by ten pixels, the first row for the uppermost.
std::vector<std::vector<Vector2>> OutlinesOf(const std::vector<std::string>& rows) {
    const Vector2Int size = {int(rows.front().size()) * 10, int(rows.size()) * 10};
    return packer::FindOutlines(
        size, [&](int x, int y) { return rows[rows.size() - 1 - size_t(y) / 10][size_t(x) / 10] == '#'; });
}

}  // namespace

TEST(OutlinesTest, GoAroundEachPartAndFillHoles) {
    EXPECT_THAT(OutlinesOf({"####  ",  //
                            "#  #  ",  //
                            "####  ",  //
                            "    ##"}),
                UnorderedElementsAre(
                    UnorderedElementsAre(Vector2(0, 10), Vector2(40, 10), Vector2(40, 40), Vector2(0, 40)),
                    UnorderedElementsAre(Vector2(40, 0), Vector2(60, 0), Vector2(60, 10), Vector2(40, 10))));
    EXPECT_THAT(OutlinesOf({"# #",  //
                            "###"}),
                ElementsAre(testing::SizeIs(8)));
    EXPECT_THAT(OutlinesOf({"  "}), ElementsAre());
}

TEST(OutlinesTest, ARoundThingHasFewCornersNearItsEdge) {
    const auto outlines = packer::FindOutlines(
        {200, 200}, [](int x, int y) { return std::hypot(x - 99.5f, y - 99.5f) < 90 || (x < 2 && y < 2); });
    ASSERT_EQ(outlines.size(), 1);  // without the speck
    EXPECT_LT(outlines.front().size(), 30);
    for (const Vector2 corner : outlines.front()) EXPECT_NEAR(Distance(corner, {100, 100}), 90, 2);
}

TEST(OutlinesTest, TheLargestBoxIsSolidAllOver) {
    const std::vector<std::string> rows = {"###  ##",  //
                                           "###  ##",  //
                                           "### ###",  //
                                           "## ####"};
    const auto isSolid = [&](int x, int y) { return rows[rows.size() - 1 - size_t(y)][size_t(x)] == '#'; };
    EXPECT_EQ(packer::FindLargestBox({7, 4}, isSolid), (Rect{0, 1, 3, 3}));
    EXPECT_EQ(packer::FindLargestBox({7, 4}, [](int, int) { return false; }), Rect());
}

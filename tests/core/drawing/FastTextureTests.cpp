/*
 * Draws on small pages and compares the pixels as text or alpha values, then sends a larger page
 * through a render texture and back. Drawing clips at the edges and ignores positions that are not
 * finite or lie far outside, whereas GetPixel throws. The last tests cover two neighbours of the
 * texture code: lists of integer ranges and the horizontal bounds of a camera.
 */
#include <gtest/gtest.h>

#include "core/drawing/CameraExtensions.h"
#include "core/drawing/FastTexture.h"
#include "core/drawing/IntRange.h"
#include "core/drawing/TextureExtension.h"
#include "platform/base/Maths.h"
#include "support/Pictures.h"
#include "support/Printers.h"
#include "support/TestApp.h"

using namespace Fenn::Foundation;

namespace {

// Built from whole bytes, so that a colour read back from an Rgba8 page can be compared with ==.
constexpr Colour berry = Colour32{0xE8, 0x60, 0x7A};
constexpr Colour cream = Colour32{0xFF, 0xF6, 0xE5};
constexpr Colour black = Colour32{0, 0, 0};

// The picture as text, the top row first: '.' for cream, 'o' for black, 'B' for the rest.
std::string Shown(const FastTexture& texture) {
    // Row 0 is the bottom of the texture, so y runs down from Height() - 1 to put the top row
    // first.
    std::string text;
    for (int y = texture.Height(); y-- > 0; text += '\n')
        for (int x = 0; x < texture.Width(); ++x) {
            const Colour pixel = texture.GetPixel(x, y);
            text += pixel == cream ? '.' : pixel == black ? 'o' : 'B';
        }
    return text;
}

FastTexture Page(int width, int height) {
    FastTexture page(width, height, PixelFormat::Rgba8, Mips::None, 1);
    page.Fill(cream);
    return page;
}

}  // namespace

TEST(FastTextureTest, ACircleLeavesOutItsRadiusAndTheOutline) {
    FastTexture page = Page(7, 5);
    page.DrawCircle(5, 1, 1, black);
    page.DrawCircle(0, 0, 0, berry);
    // Pixels lie inside when their distance is below the radius: 3 reaches two columns either way,
    // 1 paints just the centre and 0 nothing. Black pixels count as outline and are not painted
    // over, so the one at (5, 1) shows through.
    page.DrawCircle(4, 2, 3, berry);
    EXPECT_EQ(Shown(page),
              "..BBBBB\n"
              "..BBBBB\n"
              "..BBBBB\n"
              "..BBBoB\n"
              "..BBBBB\n");
    page.Fill(cream);
    // Adding the radius to this centre would overflow an int; nothing may be drawn.
    page.DrawCircle(INT32_MAX, 0, 3, berry);
    page.DrawCircle(-1, 4, 3, berry);
    EXPECT_EQ(Shown(page),
              "BB.....\n"
              "BB.....\n"
              "BB.....\n"
              ".......\n"
              ".......\n");
    EXPECT_THROW(page.GetPixel(7, 0), std::out_of_range);
}

TEST(FastTextureTest, LinesAreDotsAtEveryStep) {
    FastTexture page = Page(9, 1);  // two units wide
    const auto draw = [&](float from, float to, float step) {
        page.Fill(cream);
        page.DrawLine({from, -1}, {to, -1}, berry, {}, 1, step);
        return Shown(page);
    };
    // Positions are rounded, not cut: 6.75 lands on pixel 7, and the half in 4.5 goes down to 4.
    EXPECT_EQ(draw(-1, 1, 0.5f), "B.B.B..B.\n");  // 0, 2.25, 4.5 and 6.75 pixels; the last dot is outside
    EXPECT_EQ(draw(0, 0, 0.5f), "....B....\n");
    // A step of zero leaves just the end dot; the tiny step below gives both ends. Neither may
    // loop on.
    EXPECT_EQ(draw(-1, 0, 0), "....B....\n");
    EXPECT_EQ(draw(-1, 0, 1e-12f), "B...B....\n");
    EXPECT_EQ(draw(0, INFINITY, 0.5f), ".........\n");
    EXPECT_EQ(draw(NAN, 1e30f, 0.5f), ".........\n");
}

TEST(FastTextureTest, SoftDotsFadeAndNeverWearEachOtherAway) {
    FastTexture page(8, 8, PixelFormat::Rgba8, Mips::None, 4);  // a pixel for each unit
    const auto alphas = [&] {
        std::vector<int> row;
        for (int x = 0; x < 8; ++x) row.push_back(page.GetPixel(x, 4).To32().a);
        return row;
    };
    const auto draw = [&](float x) { page.DrawSoftDots(std::vector<Vector2>{{x, 0}}, berry, {}, 2); };
    page.Fill({1, 1, 1, 0});
    // The centre falls at pixel 2.5. Pixels 2 and 3 are 0.5 away and opaque, 1 and 4 are 1.5 away
    // and get half, 127.
    draw(-1.5f);
    EXPECT_THAT(alphas(), testing::ElementsAre(0, 127, 255, 255, 127, 0, 0, 0));
    // The second dot is centred at 4.5 and would give pixel 3 only 127, but it keeps its 255.
    draw(0.5f);
    EXPECT_THAT(alphas(), testing::ElementsAre(0, 127, 255, 255, 255, 255, 127, 0));
    draw(NAN);
    draw(1e30f);
    EXPECT_EQ(page.GetPixel(2, 0).To32().a, 0);
}

TEST(FastTextureTest, APageLooksRight) {
    const TestApp app;
    FastTexture page(400, 300, PixelFormat::Rgba8, Mips::None, 1);
    page.Fill(cream);
    // Dots one degree apart on a radius of 120 are about 2 pixels from each other, so with radius
    // 4 they close into a ring.
    for (int i = 0; i < 360; ++i) {
        const float angle = ToRadians(float(i));
        page.DrawCircle(200 + int(120 * std::cos(angle)), 150 + int(120 * std::sin(angle)), 4, black);
    }
    page.DrawLine({-0.9f, -0.6f}, {0.9f, 0.6f}, berry, {}, 18, 0.02f);
    page.DrawLine({-1, 0.9f}, {1, 0.9f}, Colour32{0x6C, 0xBF, 0x6B}, {}, 24, 0.25f);
    EXPECT_EQ(page.GetPixel(200, 150), berry);
    EXPECT_EQ(page.GetPixel(200 + 120, 150), black);

    page.Apply();
    const auto painted = TextureExtension::ToRenderTexture(*page.Texture());
    Picture(*painted).Save("page");
    const auto read = TextureExtension::ToTexture2D(*painted);
    EXPECT_EQ(read->Name(), "ToTexture2D ToRenderTexture FastTexture Rgba8");
    EXPECT_TRUE(std::ranges::equal(read->Pixels(), std::as_const(page).Pixels()));
    EXPECT_EQ(page.CreateSprite()->Rectangle().width, 400);
}

TEST(IntRangeTest, RangesMergeWithBothNeighbours) {
    using Ranges = std::vector<IntRange>;
    const auto with = [](IntRange added) {
        Ranges ranges = {{0, 5}, {10, 15}};
        IntRangeList::Add(ranges, added);
        return ranges;
    };
    // Add joins ranges that overlap, not those that merely follow on: {6, 9} stays apart from {0,
    // 5} and {10, 15}.
    EXPECT_EQ(with({3, 8}), (Ranges{{0, 8}, {10, 15}}));
    EXPECT_EQ(with({6, 12}), (Ranges{{0, 5}, {6, 15}}));
    EXPECT_EQ(with({4, 11}), (Ranges{{0, 15}}));
    EXPECT_EQ(with({6, 9}), (Ranges{{0, 5}, {6, 9}, {10, 15}}));
    EXPECT_EQ(with({20, 21}), (Ranges{{0, 5}, {10, 15}, {20, 21}}));

    Ranges ranges;
    // Neither sorted nor unique. Consecutive indexes become one range with both ends included.
    std::vector<int> indexes = {7, 5, 6, 9, 6};
    IntRangeList::AddList(ranges, indexes);
    EXPECT_EQ(ranges, (Ranges{{5, 7}, {9, 9}}));
    EXPECT_FALSE(IntRangeList::Contains(ranges, 8));

    // The cut ends stay in the remaining pieces, so 3 and 5 appear again.
    EXPECT_EQ(IntRange(0, 10).Subtract({3, 5}),
              std::pair(std::optional(IntRange(0, 3)), std::optional(IntRange(5, 10))));
    EXPECT_EQ(IntRange(0, 3).Subtract({3, 5}).first, IntRange(0, 3));
}

TEST(CameraExtensionsTest, TellWhatTheCameraShows) {
    TestApp app({.screenSize = {1920, 1080}});
    const auto camera =
        app.World().Make("Camera", {.position = Vector3(2, 0)})->AddComponent<platform::Camera>();
    const auto [left, right] = Fenn::Foundation::Camera::CameraExtensions::XBounds(*camera);
    // Half the width is 5 * 1920 / 1080 = 8.8889, taken either side of the camera's x of 2.
    EXPECT_NEAR(left, -6.8889f, 0.001f);
    EXPECT_NEAR(right, 10.8889f, 0.001f);
    const auto [safeLeft, safeRight] = Fenn::Foundation::Camera::CameraExtensions::XSafeBounds(*camera);
    EXPECT_NEAR(safeLeft, left, 0.001f);
    EXPECT_NEAR(safeRight, right, 0.001f);
}

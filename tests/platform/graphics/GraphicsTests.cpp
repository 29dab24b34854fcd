#include <gtest/gtest.h>

#include "platform/base/Errors.h"
#include "platform/graphics/Graphics.h"
#include "platform/graphics/Painter.h"
#include "platform/graphics/PixelTexture.h"
#include "platform/graphics/Png.h"
#include "support/Pictures.h"
#include "support/Printers.h"
#include "support/TestApp.h"

using namespace platform;

namespace {

struct GraphicsTest : testing::Test {
    std::shared_ptr<RenderTexture> Page(Vector2Int size = {64, 48}, Colour colour = {}) {
        auto page = std::make_shared<RenderTexture>(RenderTexturePlan{.size = size});
        graphics.PushTarget(page);
        graphics.Clear(colour);
        return page;
    }

    TestApp app;
    Graphics& graphics = The<Graphics>();
};

}  // namespace

TEST_F(GraphicsTest, EveryEightBitColourSurvivesTheWayThereAndBack) {
    PixelTexture all({256, 256});
    const std::span<Colour32> pixels = all.Edit();
    for (int i = 0; i < 256 * 256; ++i) pixels[size_t(i)] = {uint8_t(i), uint8_t(i >> 8), uint8_t(255 - i), uint8_t(i * 7)};
    all.Upload();
    const auto page = Page({256, 256});
    graphics.Copy(all, *page);
    EXPECT_TRUE(std::ranges::equal(page->Read(), all.Pixels()));
}

/*
 * Times the graphics layer by itself: sending a texture up, reading a page back and drawing 500
 * sprites through a Painter. The graphics card works alongside the processor, so commands can
 * return before their work is done. Finish() therefore reads one pixel, which cannot be known
 * earlier. Sprites runs with and without that wait in each turn.
 */
#include <benchmark/benchmark.h>

#include "platform/graphics/Graphics.h"
#include "platform/graphics/Painter.h"
#include "platform/graphics/PixelTexture.h"
#include "support/TestApp.h"

namespace {

constexpr Vector2Int pageSize{1024, 768};

// Waits until the graphics card has done all of it.
void Finish(const RenderTexture& page) { static_cast<void>(page.ReadPixel(0, 0)); }

void TextureUp(benchmark::State& state) {
    TestApp app;
    PixelTexture texture(pageSize);
    for (auto _ : state) {
        texture.Edit();
        texture.Upload();
        texture.Bind(0);
    }
}
BENCHMARK(TextureUp)->Unit(benchmark::kMicrosecond)->UseRealTime();

void PageBack(benchmark::State& state) {
    TestApp app;
    const auto page = std::make_shared<RenderTexture>(RenderTexturePlan{.size = pageSize});
    The<Graphics>().PushTarget(page);
    The<Graphics>().Clear({});
    for (auto _ : state) benchmark::DoNotOptimize(page->Read());
}
BENCHMARK(PageBack)->Unit(benchmark::kMicrosecond)->UseRealTime();

// 500 sprites of 60 by 60 pixels from one atlas.
void Sprites(benchmark::State& state) {
    TestApp app;
    const auto page = std::make_shared<RenderTexture>(RenderTexturePlan{.size = {1280, 800}});
    PixelTexture atlas({1024, 1024});
    atlas.Fill({200, 100, 50, 200});
    atlas.Upload();
    Painter painter;
    // A unit square that the placing matrix scales to 60 pixels. It takes 0.06 * 1024, about 61
    // pixels, of the atlas.
    const Vertex corners[] = {{{0, 0}, {0, 0}, {}},
                              {{1, 0}, {0.06f, 0}, {}},
                              {{0, 1}, {0, 0.06f}, {}},
                              {{1, 1}, {0.06f, 0.06f}, {}}};
    constexpr uint16_t triangles[] = {0, 1, 2, 2, 1, 3};
    // Maps pixels to the range from -1 to 1: x = 0 gives -1 and x = 1280 gives 2 - 1 = 1.
    const Matrix view{{{2 / 1280.0f, 0, 0, 0}, {0, 2 / 800.0f, 0, 0}, {0, 0, 1, 0}, {-1, -1, 0, 1}}};
    for (auto _ : state) {
        painter.Begin(page, view);
        // The remainders scatter the sprites yet keep them on the page: at most 1219 + 60 across
        // and 739 + 60 up.
        for (int i = 0; i < 500; ++i)
            painter.Triangles(corners, triangles,
                              Matrix::Placing({float(i * 37 % 1220), float(i * 53 % 740)}, {}, {60, 60, 1}),
                              nullptr, &atlas);
        painter.Flush();
        if (state.range(0)) Finish(*page);
    }
    // Lets the work still waiting end here, so that it does not run into the next benchmark.
    Finish(*page);
}
BENCHMARK(Sprites)->ArgName("withPixels")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

}  // namespace

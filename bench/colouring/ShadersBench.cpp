/*
 * Times two shaders alone, without the tools that use them: a single dab of the brush and a fill
 * of the whole layer. Both first copy the page into a second texture, which the shader reads while
 * it draws onto the page, and then wait for the graphics card.
 */
#include <chrono>

#include <benchmark/benchmark.h>

#include "platform/graphics/Graphics.h"
#include "support/TestApp.h"

namespace {

constexpr Vector2Int pageSize{1024, 768};

struct PaintedPage {
    // Members are set up in this order: the app has to be there before the graphics are asked for
    // and the textures made.
    TestApp app;
    Graphics& graphics = The<Graphics>();
    std::shared_ptr<RenderTexture> page =
        std::make_shared<RenderTexture>(RenderTexturePlan{.size = pageSize});
    // Has the same plan as the page, so that a copy fits pixel for pixel.
    std::shared_ptr<RenderTexture> before = std::make_shared<RenderTexture>(page->Plan());

    PaintedPage() {
        graphics.PushTarget(page);
        graphics.Clear({});
    }
    // Waits until the graphics card has done all of it.
    void Finish() const { static_cast<void>(page->ReadPixel(0, 0)); }
};

void Dab(benchmark::State& state) {
    PaintedPage painted;
    Material brush(*Shader::Find("Hidden/Daubery/LxDecal2D"));
    constexpr float radius = 30, x = 500, y = 300;
    // Everything is measured in radii: the page is about 34.1 by 25.6 of them, and the dab sits at
    // (16.7, 10).
    brush.SetMatrix(Property("_Matrix"), Matrix::Scaling({pageSize.x / radius, pageSize.y / radius, 1}));
    brush.SetVector(Property("_Position"), {x / radius, y / radius, 0, 0});
    brush.SetTexture(Property("_Buffer"), painted.before);
    // The square around the dab, from (470, 270) and 60 wide. Copying and drawing are both limited
    // to it.
    const Rect box{x - radius, y - radius, 2 * radius, 2 * radius};
    const auto dab = [&] {
        painted.graphics.Copy(*painted.page, *painted.before, box);
        painted.graphics.Draw(brush, {.box = box});
        painted.Finish();
    };
    const auto start = std::chrono::steady_clock::now();
    // The first dab is timed by itself, as it may include work done only once, and is kept out of
    // the loop's figure.
    dab();
    state.counters["first_ms"] =
        std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
    for (auto _ : state) dab();
}
BENCHMARK(Dab)->Unit(benchmark::kMicrosecond)->UseRealTime();

void FillLayer(benchmark::State& state) {
    PaintedPage painted;
    Material fill(*Shader::Find("Hidden/Smearcore/LxFill"));
    fill.SetFloat(Property("_Opacity"), 0.5f);
    fill.SetTexture(Property("_Buffer"), painted.before);
    const auto all = [&] {
        painted.graphics.Copy(*painted.page, *painted.before);
        painted.graphics.Draw(fill);
        painted.Finish();
    };
    // One fill ahead of the loop, so that first-time costs are not counted.
    all();
    for (auto _ : state) all();
}
BENCHMARK(FillLayer)->Unit(benchmark::kMicrosecond)->UseRealTime();

}  // namespace

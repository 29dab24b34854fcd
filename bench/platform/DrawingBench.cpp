/*
 * Times the drawing of sprites and particles at several depths: the processor's part alone, a
 * whole frame with its pixels read back, and a frame in which nothing was moved. The sprite
 * benchmarks share Crowd, whose pictures come from a single texture. Those without pixels draw
 * into a local Painter, the others step the app and ask Display for the result. The<Graphics>() or
 * The<Display>() is called ahead of each loop, so that the cost of a first use stays out of the
 * time.
 */
#include <benchmark/benchmark.h>

#include "platform/drawing/Camera.h"
#include "platform/drawing/Display.h"
#include "platform/drawing/Hierarchy.h"
#include "platform/drawing/ParticleSystem.h"
#include "platform/drawing/SpriteRenderer.h"
#include "platform/graphics/Graphics.h"
#include "platform/graphics/PixelTexture.h"
#include "support/TestApp.h"

namespace {

// 64 pictures of 64 × 64 pixels in one texture.
std::vector<std::shared_ptr<Sprite>> MakeAtlas() {
    const auto texture = std::make_shared<PixelTexture>(Vector2Int{512, 512});
    // Each picture gets a clear strip of 8 pixels along its low x and low y edges. At x = 67, 67 /
    // 8 % 8 is 0 and alpha is 0; at (75, 20) the two terms are 1 and 2 and alpha is 255.
    for (int y = 0; y < 512; ++y)
        for (int x = 0; x < 512; ++x)
            texture->SetPixel(x, y, {uint8_t(x), uint8_t(y), 120, uint8_t(x / 8 % 8 && y / 8 % 8 ? 255 : 0)});
    texture->Upload();
    std::vector<std::shared_ptr<Sprite>> sprites;
    // The division is a whole one, done before the float comes in: picture 10 is in column 2 and
    // row 1, at (128, 64).
    for (int i = 0; i < 64; ++i)
        sprites.push_back(std::make_shared<Sprite>(SpritePlan{
            .texture = texture, .rectangle = {i % 8 * 64.0f, i / 8 * 64.0f, 64, 64}, .isPacked = true}));
    return sprites;
}

// 500 sprites of which some move in each frame.
struct Crowd {
    Crowd() {
        app.World().Make("Camera")->AddComponent<Camera>();
        const auto sprites = MakeAtlas();
        for (int i = 0; i < 500; ++i) {
            // A grid of 25 columns and 20 rows, from (-7.2, -4.8) to (7.2, 4.7).
            const Vector3 place = {i % 25 * 0.6f - 7.2f, i / 25 * 0.5f - 4.8f};
            renderers.push_back(
                app.World().Make("Sprite", {.position = place})->AddComponent<SpriteRenderer>());
            renderers.back()->SetSprite(sprites[size_t(i) % sprites.size()]);
            renderers.back()->SetSortingOrder(i % 7);
        }
    }
    void Move() {
        // Each call turns every fifth sprite, 100 in all, and the next call starts one further.
        // The counter has already gone up when the angle is taken: the first call gives 1 to
        // sprites 0, 5, 10 and so on, the second gives 2 to 1, 6, 11.
        for (size_t i = turn++ % 5; i < renderers.size(); i += 5)
            renderers[i]->Place().SetLocalRotation(Quaternion::Flat(float(turn)));
    }
    TestApp app;
    std::vector<Ref<SpriteRenderer>> renderers;
    size_t turn = 0;
};

// All that is ours of a frame; the graphics card gets nothing.
void SpritesWithoutPixels(benchmark::State& state) {
    Crowd crowd;
    The<Graphics>();
    for (auto _ : state) {
        crowd.Move();
        Painter painter;
        for (Renderer* renderer : The<Hierarchy>().FromBehind()) renderer->Draw(painter);
    }
}
BENCHMARK(SpritesWithoutPixels)->Unit(benchmark::kMicrosecond);

void SpritesWithPixels(benchmark::State& state) {
    Crowd crowd;
    The<Display>();
    for (auto _ : state) {
        crowd.Move();
        crowd.app.Step();
        // Reading the pixels makes the frame wait for the graphics card, so its work counts too.
        benchmark::DoNotOptimize(The<Display>().Pixels()->Read());
    }
}
BENCHMARK(SpritesWithPixels)->Unit(benchmark::kMillisecond);

void SpritesThatStandStill(benchmark::State& state) {
    Crowd crowd;
    The<Display>();
    for (auto _ : state) {
        crowd.app.Step();
        benchmark::DoNotOptimize(The<Display>().Pixels());
    }
}
BENCHMARK(SpritesThatStandStill)->Unit(benchmark::kMicrosecond);

void Particles(benchmark::State& state) {
    TestApp app;
    app.Put("puff.sprite", "{\"width\": 1, \"height\": 1}\nRGBA");
    app.Put("steam.template",
            R"({"name": "Steam", "components": [{"$type": "ParticleSystem", "sprite": "puff", "rate": 1000,
        "repeats": true, "lifetime": 2, "most": 5000, "spin": [-90, 90], "gravity": 1,
        "sizeOverLife": {"keys": [{"value": 1}, {"time": 1, "value": 2}]},
        "colourOverLife": [{"colour": "#FFFFFF"}, {"time": 1, "colour": "#FFFFFF00"}]}]})");
    const Ref<SceneObject> steam = app.Copy("steam");
    // A rate of 1000 and a lifetime of 2 level off near 2000 particles, well below 5000. Running
    // for longer than one lifetime reaches that level before the timing starts.
    app.Run(3);
    const Ref<ParticleSystem> system = steam->Find<ParticleSystem>();
    The<Graphics>();
    for (auto _ : state) {
        app.Step();
        Painter painter;
        system->Draw(painter);
    }
    state.counters["alive"] = double(system->Count());
}
BENCHMARK(Particles)->Unit(benchmark::kMicrosecond);

}  // namespace

#include <atomic>
#include <cstdlib>

#include <benchmark/benchmark.h>

#include "colouring/Easel.h"
#include "colouring/daubery/LxHitScreenBase2D.h"

static std::atomic<int64_t> allocations = 0;

void* operator new(size_t size) {
    ++allocations;
    if (void* const memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }

namespace {

// A page of 1024 by 768 pixels that fills most of the screen, and a brush with a radius of 30 of them.
struct Desk : EaselTest {
    explicit Desk(const std::string& connector) {
        PutSprite("page", {1024, 768}, [](Vector2) { return cream; });
        Set(Tool("Brush", R"("$type": "LxHitScreen2D", "_paintableArea": "Page", "connector": )" + connector,
                 R"("radius": 0.3, "color": "#6B4E9B")"),
            R"("undoRedo": "None")", R"("scale": [1, 1, 1], )");
        fingers.Press(Vector2{200, 400});
        app.Step();
    }
    void TestBody() override {}

    // There and back again, at the speed of a lively child.
    void Paint() {
        const float way = float(frame++ % 160) * 10;
        fingers.Move(Vector2{240 + (way < 800 ? way : 1600 - way), 400});
        app.Step();
        benchmark::DoNotOptimize(
            Layer()->Current()->ReadPixel(0, 0));  // the graphics card has done all of it
    }
    void SetSpacing(float spacing) {
        app.Find("Brush")->Find<Daubery::LxHitScreenBase2D>()->Connector().SetHitSpacing(spacing);
    }
    int64_t AllocationsOf(int frames) {
        const int64_t before = allocations;
        for (int i = 0; i < frames; ++i) Paint();
        return allocations - before;
    }

    int frame = 0;
};

// To be compared with the shader's `Dab`, which has the same extent: at most half as much again.
void FrameOfAStroke(benchmark::State& state) {
    Desk desk(R"({"connectHits": true})");
    for (auto _ : state) desk.Paint();
}
BENCHMARK(FrameOfAStroke)->Unit(benchmark::kMicrosecond)->UseRealTime();

// The same stroke in dabs that lie ever closer: what a frame takes besides is the same for all.
void MemoryOfAHit(benchmark::State& state) {
    Desk desk(R"({"hitSpacing": 0.1})");
    desk.AllocationsOf(160);
    const int64_t withFew = desk.AllocationsOf(160);
    desk.SetSpacing(0.01f);
    desk.AllocationsOf(160);
    const int64_t withMany = desk.AllocationsOf(160);
    for (auto _ : state) desk.Paint();
    state.counters["more_for_ten_times_the_hits"] = double(withMany - withFew) / 160;
}
BENCHMARK(MemoryOfAHit)->Unit(benchmark::kMicrosecond)->UseRealTime();

}  // namespace

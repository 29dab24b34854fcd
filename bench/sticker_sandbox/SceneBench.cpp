#include <benchmark/benchmark.h>

#include "sticker_sandbox/StickerJourney.h"

using Fenn::Sandbox::Stickers::Sticker;

// Scenes of stickers in the real app, without drawing.

namespace {

struct Scene : StickerJourney {
    using StickerJourney::StickerJourney;

    // To and fro.
    void Pull(const std::string& name, Vector2 place, benchmark::State& state) {
        const Ref<Sticker> sticker = app.Find(name)->Find<Sticker>();
        PickUp(At(place));
        const Vector2 grip = finger;
        const float start = sticker->Place().Position().x;
        float way = 0, farthest = 0;
        for (auto _ : state) {
            way += 0.05f;
            MoveTo(grip + Vector2(120 * std::sin(way), 0), 1);
            farthest = std::max(farthest, sticker->Place().Position().x - start);
        }
        if (farthest < 0.5f) state.SkipWithError("It does not move.");
    }
};

void PullAWagonWithSixBalloons(benchmark::State& state) {
    Scene fair("train_fair");
    for (const size_t balloon : {0, 2, 4, 6, 0, 2}) fair.Bring(balloon, {-3.6f, 0.5f});
    fair.Pull("Berry Wagon", {-3.6f, -0.4f}, state);
}
BENCHMARK(PullAWagonWithSixBalloons)->Unit(benchmark::kMicrosecond)->Iterations(300);

void PullASledgeThroughTheSnow(benchmark::State& state) {
    Scene snow("holiday_snow");
    snow.Pull("Sledge", snow.app.Find("Sledge")->Find<Sticker>()->CentrePoint().XY(), state);
}
BENCHMARK(PullASledgeThroughTheSnow)->Unit(benchmark::kMicrosecond)->Iterations(300);

}  // namespace

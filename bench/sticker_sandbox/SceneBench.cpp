#include <benchmark/benchmark.h>

#include "sticker_sandbox/stickers/Sticker.h"
#include "support/RealApp.h"

using Fenn::Sandbox::Stickers::Sticker;

// Scenes of stickers in the real app, without drawing.

namespace {

struct Scene : RealApp {
    explicit Scene(const std::string& id) {
        WaitForMenu();
        Play(id);
    }
    void Bring(size_t slot, Vector2 to) {
        const Vector2 from = Spot::InWorld(app.Find("Slots")->Children()[slot]->Place().Position()).Find();
        fingers.Press(from);
        app.Step();
        for (int i = 1; i <= 3; ++i) MoveTo(from + Vector2(0, 20) * float(i));
        for (int i = 1; i <= 12; ++i)
            MoveTo(Lerp(from + Vector2(0, 60), Spot::InWorld(to).Find(), float(i) / 12));
        fingers.Lift();
        app.Run(1);
    }
    void MoveTo(Vector2 screen) {
        fingers.Move(screen);
        app.Step();
    }

    // To and fro.
    void Pull(const std::string& name, Vector2 place, benchmark::State& state) {
        const Ref<Sticker> sticker = app.Find(name)->Find<Sticker>();
        const Vector2 grip = Spot::InWorld(place).Find();
        fingers.Press(grip);
        app.Step();
        const float start = sticker->Place().Position().x;
        float way = 0, farthest = 0;
        for (auto _ : state) {
            way += 0.05f;
            MoveTo(grip + Vector2(120 * std::sin(way), 0));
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

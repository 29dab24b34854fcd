#include <benchmark/benchmark.h>

#include "activities/sled_hill/TobogganGameManager.h"
#include "support/RealApp.h"

using namespace Varrow::Tindle::Toboggan;

namespace {

// A sled goes down the built track again and again, in the real app, without drawing.
void OneFrameOfASledRide(benchmark::State& state) {
    RealApp app;
    app.WaitForMenu();
    app.Play("holiday_sled");
    for (int spot = 0; spot < 3; ++spot) {
        app.app.RunUntil([&] { return app.app.Find("Board") && app.CanTouch("Choice 2"); }, 20);
        app.app.Run(0.5);
        app.fingers.Tap("Choice 2");
        app.app.Run(0.5);
    }
    app.app.World().Find<TobogganGameManager>()->SetEnabled(false);
    const Ref<Toboggan> sled = app.app.World().Find<Toboggan>();
    const Vector3 top = sled->Place().Position();
    for (auto _ : state) {
        if (sled->Place().Position().x > 6 || sled->Place().Position() == top) {
            sled->Place().SetPosition(top);
            sled->AutoLaunch();
        }
        app.app.Step();
    }
    if (!sled->PassedStartPoint()) state.SkipWithError("The sled does not move.");
}
BENCHMARK(OneFrameOfASledRide)->Unit(benchmark::kMillisecond);

}  // namespace

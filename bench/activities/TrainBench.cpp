#include <cmath>

#include <benchmark/benchmark.h>

#include "platform/drawing/CurvePath.h"
#include "support/RealApp.h"

namespace {

// The real app on the train's first map. Offscreen only what is asked for is painted, so that frames cost
// what they cost without drawing.
void OneFrameWithADotHit(benchmark::State& state) {
    RealApp train;
    train.WaitForMenu();
    train.Play("train_journey");
    const auto track = train.app.Find("Meadow/Track 1")->Find<platform::CurvePath>();
    const float length = track->Length();
    const auto dots = int(std::lround(length * 2.5f));
    train.fingers.Press(Spot::InWorld(track->PointAt(0)));
    train.app.Step();
    int dot = 1;
    for (auto _ : state) {
        train.fingers.Move(Spot::InWorld(track->PointAt(length * float(dot++) / float(dots - 1))));
        train.app.Step();
    }
    if (dot >= dots) state.SkipWithError("There were not as many dots.");
}
BENCHMARK(OneFrameWithADotHit)->Iterations(14)->Unit(benchmark::kMillisecond);

}  // namespace

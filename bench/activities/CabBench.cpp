#include <benchmark/benchmark.h>

#include "support/RealApp.h"

namespace {

// The train under way: landscape, needle, wipers, lamp, birds and clouds. In the real app, without drawing.
void OneFrameOfTheCab(benchmark::State& state) {
    RealApp cab;
    cab.WaitForMenu();
    cab.Play("train_cab");
    for (const char* control : {"Key", "Wipers", "Lamp"}) {
        cab.fingers.Tap(control);
        cab.app.Run(0.6);
    }
    cab.fingers.Drag(Spot::InWorld({1.95f, -2.1f, 0}), Spot::InWorld({3, -3.2f, 0}), 12);  // the wheel
    for (auto _ : state) cab.app.Step();
}
BENCHMARK(OneFrameOfTheCab)->Unit(benchmark::kMicrosecond)->Iterations(300);

}  // namespace

/*
 * Brings a bus ride under way once, then times single steps of the app. The wait for x > -4 comes
 * before the loop, so the frames counted are those of a bus already moving.
 */
#include <benchmark/benchmark.h>

#include "activities/bus_ramp/Bus.h"
#include "support/RealApp.h"

using namespace Varrow::Tindle::BusRamp;

namespace {

// The real app with a bus that hobbles down its ramp.
void OneFrameOfARide(benchmark::State& state) {
    RealApp ride;
    ride.WaitForMenu();
    ride.Play("zuzirudizoruri_bus");
    ride.app.Run(3);
    // Looked up only after the run of 3, since the wheels are set and the launch is made through
    // this reference.
    const Ref<Bus> bus = ride.app.World().Find<Bus>();
    bus->SetWheels(WheelShape::Square);
    bus->LaunchBus(3);
    ride.app.RunUntil([&] { return bus->Place().Position().x > -4; });
    for (auto _ : state) ride.app.Step();
}
BENCHMARK(OneFrameOfARide)->Unit(benchmark::kMillisecond)->Iterations(240);

}  // namespace

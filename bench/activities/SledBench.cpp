/*
 * Measures frames of a sled ride. Three choices are tapped one after the other, the sled is
 * dragged to its place, and only then does the timed loop step the app.
 */
#include <benchmark/benchmark.h>

#include "activities/sled_hill/SlopeManager.h"
#include "activities/sled_hill/Toboggan.h"
#include "support/RealApp.h"

using namespace Varrow::Tindle::Toboggan;

namespace {

// A sled on its way over the track that was built for it, in the real app and without drawing.
void OneFrameOfASledRide(benchmark::State& state) {
    RealApp ride;
    ride.WaitForMenu();
    ride.Play("holiday_sled");
    for (int spot = 0; spot < 3; ++spot) {
        ride.app.Run(0.5);
        // The board must exist and the choice must be touchable before the tap, in each of the
        // three rounds.
        ride.app.RunUntil([&] { return ride.app.Find("Board") && ride.CanTouch("Choice 2"); }, 20);
        ride.app.Run(0.5);
        ride.fingers.Tap("Choice 2");
    }
    // Waits until the track's SlopeManager is switched off; the sled is looked up after that.
    ride.app.RunUntil([&] { return !ride.app.Find("Track")->Find<SlopeManager>()->IsEnabled(); });
    ride.app.Run(0.7);
    const Ref<Toboggan> sled = ride.app.World().Find<Toboggan>();
    ride.fingers.Drag(Spot::InWorld(sled->Place().Position() + Vector3(0, 0.5f, 0)), Spot::InWorld({0, 2, 0}),
                      14);
    for (auto _ : state) ride.app.Step();
    // Looked at after the loop: a sled that never passed its start reports an error instead of a
    // time.
    if (!sled->PassedStartPoint()) state.SkipWithError("The sled does not move.");
}
BENCHMARK(OneFrameOfASledRide)->Unit(benchmark::kMillisecond)->Iterations(90);

}  // namespace

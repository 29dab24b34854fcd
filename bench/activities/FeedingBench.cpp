#include <benchmark/benchmark.h>

#include "activity_framework/stages/StageFactory.h"
#include "support/RealApp.h"

namespace {

// One guest goes, with all that belongs to it, and the next one is there.
void FromOneGuestToTheNext(benchmark::State& state) {
    RealApp app;
    app.WaitForMenu();
    app.Play("radodarezo_feeding");
    const auto guests = app.app.World().Find<Olm_Core::Templates::Base::StagesFactories::StageFactory>();
    int32_t level = 0;
    for (auto _ : state) {
        guests->Dispose(*guests->Create(level++ % 3));
        app.app.World().DestroyGoing();
    }
}
BENCHMARK(FromOneGuestToTheNext)->Unit(benchmark::kMillisecond);

}  // namespace

#include <benchmark/benchmark.h>

#include "activities/lane_runner/EndlessRunnerItemManager.h"
#include "support/RealApp.h"

using namespace Fenn::EndlessRunner;

namespace {

// The real app in the middle of a run, with 12 things under way. Offscreen only what is asked for is painted.
void OneFrameOfARun(benchmark::State& state) {
    RealApp run;
    run.WaitForMenu();
    run.Play("gorvel_run");
    const auto underWay = [&] { return run.app.World().FindAll<EndlessRunnerItem>(); };
    run.app.RunUntil([&] { return !underWay().empty(); }, 60);
    const auto things = run.app.World().FindAll<EndlessRunnerItem>(Inactive::Included);
    for (size_t i = 0; underWay().size() < 12; ++i)
        if (!things[i]->Object().IsActive()) things[i]->ResetForGameplay({float(i % 7), 2.9f, 0});
    for (auto _ : state) {
        for (const auto& thing : underWay())
            thing->Place().SetPosition(thing->Place().Position() - Vector3(0.01f, 0, 0));
        run.app.Step();
    }
}
BENCHMARK(OneFrameOfARun)->Unit(benchmark::kMillisecond)->Iterations(120);

}  // namespace

#include <benchmark/benchmark.h>

#include "platform/runtime/Runtime.h"
#include "presentation/input/InputReader.h"
#include "support/TestApp.h"

namespace {

void Read1000MovesTwice(benchmark::State& state) {
    TestApp app;
    const Ref<Fenn::Input::GestureReader> readers[] = {
        app.World().Make("App")->AddComponent<Fenn::Input::InputReader>(),
        app.World().Make("Activity")->AddComponent<Olm_Core::EnvCore::Input::InputReader>()};
    float dragged = 0;
    for (const auto& reader : readers)
        reader->Dragged().Add([&](const auto& swipe) { dragged += swipe.TravelDistance; });

    PointerSample sample = {.hasContact = true, .id = 1, .device = PointerDevice::Touch};
    for (auto _ : state)
        for (int i = 0; i < 1000; ++i) {
            sample.position = {float(i), float(i % 7)};
            sample.time += 0.001;
            for (const auto& reader : readers) reader->OnPoint(sample);
        }
    benchmark::DoNotOptimize(dragged);
}
BENCHMARK(Read1000MovesTwice)->Unit(benchmark::kMicrosecond);

}  // namespace

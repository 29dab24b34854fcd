#include <benchmark/benchmark.h>

#include "sticker_sandbox/Meadow.h"

namespace {

struct Farm : Meadow {
    explicit Farm(int stickers) {
        Open("activities/radodarezo_garden/activity");
        const char* kinds[] = {"cow", "pig", "duck", "hay", "pumpkin", "jar", "wheelbarrow"};
        for (int i = 0; i < stickers; ++i)
            Put(fmt::format("activities/radodarezo_garden/kinds/{}", kinds[i % 7]),
                {-23 + 46 * float(i) / float(stickers), -2.6f + 0.7f * float(i % 4)});
        app.Run(2);
    }
};

void AFrameWhileOneIsDraggedAcrossAHundred(benchmark::State& state) {
    Farm farm(100);
    const Ref<Sticker> sticker = farm.Put("box", {0, -1});
    farm.app.Run(1);
    farm.fingers.Press(farm.At(sticker->CentrePoint().XY()));
    farm.app.Step();
    float x = 0;
    for (auto _ : state) {
        state.PauseTiming();
        x += 0.05f;
        farm.fingers.Move(farm.At({5 * std::sin(x), -1}));
        state.ResumeTiming();
        farm.app.Step();
    }
}
BENCHMARK(AFrameWhileOneIsDraggedAcrossAHundred)->Unit(benchmark::kMicrosecond);

void OutOfThePoolIntoTheHand(benchmark::State& state) {
    Farm farm(20);
    const auto manager = farm.hands->Find<StickerManager>();
    const auto cow = farm.Kind("activities/radodarezo_garden/kinds/cow");
    for (auto _ : state) {
        const Ref<Sticker> sticker = manager->SpawnSticker(cow, {0, -1}, UserAdded::Yes);
        farm.hands->Find<StickerInput>()->DragFromTray(*sticker);
        state.PauseTiming();
        manager->ReleaseSticker(sticker);
        farm.app.Step();
        state.ResumeTiming();
    }
}
BENCHMARK(OutOfThePoolIntoTheHand)->Unit(benchmark::kMicrosecond);

}  // namespace

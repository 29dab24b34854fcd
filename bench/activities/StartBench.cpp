#include <benchmark/benchmark.h>

#include "app/start/Start.h"
#include "platform/film/FilmPlayer.h"
#include "support/RealApp.h"

namespace {

// From nothing to the first picture of the opening film, painted.
void StartToTheSplash(benchmark::State& state) {
    for (auto _ : state) {
        TestApp app;
        app.UseOwnContent();
        const Task<> opening = Varrow::Tindle::Start();
        app.RunUntil([&] {
            const Ref<FilmPlayer> film = app.World().Find<FilmPlayer>();
            return film && film->GetState() == FilmPlayer::State::Playing;
        });
        Picture::OfScreen();
        state.PauseTiming();
        app.Quit();
        state.ResumeTiming();
    }
}
BENCHMARK(StartToTheSplash)->Unit(benchmark::kMillisecond);

// From the touch of its picture to the first frame in which it can be touched, painted. Frames follow each
// other at once, so that the windows' animations cost no time.
void TapToAnActivity(benchmark::State& state) {
    RealApp app;
    app.WaitForMenu();
    app.Play("beach_puzzle");
    for (auto _ : state) {
        state.PauseTiming();
        app.Leave();
        state.ResumeTiming();
        app.fingers.Tap("beach_puzzle");
        app.app.RunUntil([&] { return app.CanTouch("Exit"); });
        Picture::OfScreen();
    }
}
BENCHMARK(TapToAnActivity)->Unit(benchmark::kMillisecond);

}  // namespace

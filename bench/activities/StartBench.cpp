#include <benchmark/benchmark.h>

#include "app/start/Start.h"
#include "platform/film/FilmPlayer.h"
#include "support/PackedContent.h"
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

// From the touch of an activity's picture to the first frame in which it can be played, painted. Frames
// follow each other at once, so that the windows' animations cost no time.
void TapToPlay(benchmark::State& state, const std::string& id) {
    RealApp app;
    app.WaitForMenu();
    app.Play(id);
    for (auto _ : state) {
        state.PauseTiming();
        app.Leave();
        state.ResumeTiming();
        app.fingers.Tap(id);
        app.app.RunUntil([&] { return app.CanTouch("Exit"); });
        Picture::OfScreen();
    }
    state.counters["MB"] = double(MemoryFigures::Now().resident) / 1e6;
}

const bool registered = [] {
    for (const auto& folder : std::filesystem::directory_iterator(PackedContent::OwnFolder() / "activities"))
        if (exists(folder.path() / "listing.json")) {
            const std::string id = folder.path().filename();
            benchmark::RegisterBenchmark(("TapToPlay/" + id).c_str(), TapToPlay, id)
                ->Iterations(5)
                ->Unit(benchmark::kMillisecond);
        }
    return true;
}();

}  // namespace

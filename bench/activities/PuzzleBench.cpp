#include <cmath>

#include <benchmark/benchmark.h>

#include "support/RealApp.h"

namespace {

// The real app with the beach puzzle open. Offscreen only what is asked for is painted, so that frames cost
// what they cost without drawing.
struct OpenPuzzle : RealApp {
    OpenPuzzle() {
        WaitForMenu();
        Play("beach_puzzle");
    }
};

void OneFrameOfADrag(benchmark::State& state) {
    OpenPuzzle puzzle;
    puzzle.fingers.Press("Hull");
    puzzle.app.Step();
    float x = 0;
    for (auto _ : state) {
        x = x < 4 ? x + 0.1f : -4;
        puzzle.fingers.Move(Spot::InWorld({x, 0, 0}));
        puzzle.app.Step();
        if (std::abs(puzzle.app.Find("Hull")->Place().Position().x - x) > 0.01f)
            return state.SkipWithError("The piece does not follow the finger.");
    }
}
BENCHMARK(OneFrameOfADrag)->Unit(benchmark::kMillisecond);

// From the touch of its picture to the first piece that can be dragged. Frames follow each other at once, so
// that the windows' animations cost no time.
void FromTheMenuIntoThePuzzle(benchmark::State& state) {
    RealApp app;
    app.WaitForMenu();
    app.Play("beach_puzzle");  // finds the way
    for (auto _ : state) {
        state.PauseTiming();
        app.Leave();
        state.ResumeTiming();
        app.fingers.Tap("beach_puzzle");
        app.app.RunUntil([&] { return app.CanTouch("Hull"); });
    }
}
BENCHMARK(FromTheMenuIntoThePuzzle)->Unit(benchmark::kMillisecond);

}  // namespace

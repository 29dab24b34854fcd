/*
 * Times a frame of the motion system, once with 1000 tweens and once with 30 animators. The moving
 * things are made ahead of the loop, which then only steps the app. All motions repeat, so the
 * load stays the same however many turns the benchmark takes.
 */
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "platform/motion/Animator.h"
#include "platform/motion/Tween.h"
#include "support/TestApp.h"

namespace {

// A frame in which nothing else happens.
void ThousandTweens(benchmark::State& state) {
    TestApp app;
    // A tween with an end would finish after a second and leave the later turns with nothing to
    // move.
    for (int i = 0; i < 1000; ++i)
        MoveTo(app.World().Make("Ball")->Place(), {1, 2},
               {.seconds = 1, .rounds = endless, .backAndForth = true});
    for (auto _ : state) app.Step();
}
BENCHMARK(ThousandTweens)->Unit(benchmark::kMicrosecond);

// 20 tracks each, over ten limbs.
void ThirtyAnimators(benchmark::State& state) {
    TestApp app;
    std::string limbs, tracks;
    for (int i = 0; i < 10; ++i) {
        limbs += fmt::format(R"({}{{"name": "Limb{}"}})", i ? "," : "", i);
        tracks +=
            fmt::format(R"({}{{"path": "Limb{}", "field": "rotation", "keys": [[0, 0], [0.4, 90], [1, 0]]}},
            {{"path": "Limb{}", "field": "position", "keys": [[0, [0, 0]], [0.7, [2, 1], "InOutSine"], [1, [0, 0]]]}})",
                        i ? "," : "", i, i);
    }
    // The files find each other by name: the template names the controller, its state names the
    // clip, and the paths of the tracks name the limbs.
    app.Put("walk.data", R"({"$type": "AnimationClip", "loops": true, "tracks": [)" + tracks + "]}");
    app.Put("bear moves.data", R"({"$type": "AnimatorController", "layers": [
        {"name": "Base", "states": [{"name": "Walk", "clip": "walk"}]}]})");
    app.Put("bear.template",
            R"({"name": "Bear", "components": [{"$type": "Animator", "controller": "bear moves"}],
        "children": [)" +
                limbs + "]}");
    // 30 bears with 20 tracks each make 600 tracks per frame.
    for (int i = 0; i < 30; ++i) app.Copy("bear");
    for (auto _ : state) app.Step();
}
BENCHMARK(ThirtyAnimators)->Unit(benchmark::kMicrosecond);

}  // namespace

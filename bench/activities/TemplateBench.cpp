/*
 * Times frames of three activities, each filled with a fixed number of things from its own
 * SpawnItemFactory. Every benchmark opens its activity, spawns and places the things untimed, and
 * then steps the app in the loop. Where things or the view would drift away, the loop puts them
 * back, so that the load stays alike.
 */
#include <benchmark/benchmark.h>

#include "activity_framework/factories/SpawnItemFactory.h"
#include "engines/physics_template/PhysicsItem.h"
#include "platform/drawing/Camera.h"
#include "support/RealApp.h"

using Olm_Core::Templates::Base::Factories::SpawnItemFactory;
using Olm_Core::Templates::Physics::PhysicsItem;

// Activities made of data, in the real app and without drawing.

namespace {

void OneFrameOfTheSnowRunWith30Things(benchmark::State& state) {
    RealApp run;
    run.WaitForMenu();
    run.Play("holiday_run");
    run.app.RunUntil([&] { return run.CanTouch("Selection/Middle/Go"); });
    run.fingers.Tap("Selection/Middle/Go");
    run.app.RunUntil([&] { return run.app.Find("Spawner")->IsActive(); }, 30);

    for (int i = 0; i < 30; ++i) {
        const auto thing = run.app.Find("Factory")->Find<SpawnItemFactory>()->Spawn("star");
        // Two rows, half a unit from one thing to the next: number 0 is at (2, 1), number 1 at
        // (2.5, -4), number 29 at (16.5, -4).
        thing->Place().SetPosition({float(i) / 2 + 2, i % 2 == 0 ? 1.0f : -4.0f, 0});
    }
    for (auto _ : state) run.app.Step();
}
BENCHMARK(OneFrameOfTheSnowRunWith30Things)->Unit(benchmark::kMillisecond)->Iterations(60);

void OneFrameOfTheHillWithSixThingsRolling(benchmark::State& state) {
    RealApp hill;
    hill.WaitForMenu();
    hill.Play("zuzirudizoruri_hill");
    hill.app.Run(2);
    std::vector<Ref<PhysicsItem>> things;
    for (const char* name : {"wheel", "ball", "box", "star", "egg", "cart"}) {
        const auto made = hill.app.Find("Factory")->Find<SpawnItemFactory>()->Spawn(name);
        things.push_back(made->Find<PhysicsItem>());
    }
    const auto lineUp = [&] {
        // Six things two units apart, at x = -5, -3, -1, 1, 3 and 5, all at a height of 2.
        for (size_t i = 0; i < things.size(); ++i) things[i]->Place().SetPosition({float(i) * 2 - 5, 2, 0});
    };
    lineUp();
    for (const auto& thing : things) thing->Launch();
    int frames = 0;
    for (auto _ : state) {
        // With 400 iterations this happens twice, at frames 180 and 360, so that the things go on
        // rolling in view of each other.
        if (++frames % 180 == 0) lineUp();
        hill.app.Step();
        // The first thing stands for all six: once its reference is empty, the measurement ends
        // with an error.
        if (!things.front()) return state.SkipWithError("They have been fetched.");
    }
}
BENCHMARK(OneFrameOfTheHillWithSixThingsRolling)->Unit(benchmark::kMillisecond)->Iterations(400);

void OneFrameOfTheBayWith40Stickers(benchmark::State& state) {
    RealApp bay;
    bay.WaitForMenu();
    bay.Play("beach_bay");
    bay.app.Run(2);
    for (int i = 0; i < 40; ++i) {
        const auto sticker = bay.app.Find("Factory")->Find<SpawnItemFactory>()->Spawn("crab");
        // Two rows of 20, from x = -15 to 13.5: sticker 0 is at (-15, 0), sticker 20 right below
        // it at (-15, -2).
        sticker->Place().SetPosition({float(i % 20) * 1.5f - 15, i < 20 ? 0.0f : -2.0f, 0});
    }
    Transform& view = Camera::Main()->Place();
    float x = 0;
    for (auto _ : state) {
        // The view glides by 0.1 a frame to about 8 and then jumps back to -8, so that the
        // stickers in sight keep changing.
        x = x < 8 ? x + 0.1f : -8;
        view.SetPosition({x, 0, view.Position().z});
        bay.app.Step();
    }
}
BENCHMARK(OneFrameOfTheBayWith40Stickers)->Unit(benchmark::kMillisecond);

}  // namespace

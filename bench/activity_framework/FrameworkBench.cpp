/*
 * Measures the framework's own costs in small scenes written as JSON: running a sequence of empty
 * operations, dragging among colliders, reusing a pooled object and stepping many tweens. The
 * global operator new is replaced for the whole program, so that the first of them can also report
 * allocations. Where a benchmark could pass without doing its work, a check after the loop turns
 * its result into an error.
 */
#include <benchmark/benchmark.h>

#include "activity_framework/Playground.h"
#include "activity_framework/base/Operation.h"
#include "activity_framework/drag_n_drop/DraggableItem.h"
#include "activity_framework/factories/PooledSpawnItemFactory.h"

using namespace Olm_Core::Templates::Base;

// Counts up only. A reader takes the difference between two moments, as deletions are not
// subtracted.
static int64_t allocations = 0;

void* operator new(size_t size) {
    ++allocations;
    if (void* const memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
// Memory comes from malloc above, so both forms of delete have to hand it to free; the three must
// be changed together.
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }

namespace {

void Play1000StepsThatTakeNoTime(benchmark::State& state) {
    TestApp app;
    std::string steps = R"({"$type": "EmptyOperation"})";
    // Starts at 1 because the first step is already in the text, without a comma before it: 1 +
    // 999 makes 1000.
    for (int i = 1; i < 1000; ++i) steps += R"(, {"$type": "EmptyOperation"})";
    app.Put("stage.scene", R"({"objects": [{"name": "Stage", "components": [
        {"$type": "SequentialOperation", "_subOperations": [)" +
                               steps + "]}]}]}");
    app.Open("stage");
    const auto sequence = app.Find("Stage")->Find<Operations::Operation>();

    // Taken after the scene is open, so that building it is not counted.
    const int64_t before = allocations;
    for (auto _ : state) benchmark::DoNotOptimize(Operations::SafeExecute(sequence, {}));
    // An average for one run of the whole sequence, not for one of its 1000 steps.
    state.counters["allocations"] = double(allocations - before) / double(state.iterations());
}
BENCHMARK(Play1000StepsThatTakeNoTime)->Unit(benchmark::kMicrosecond);

void DragAmong100Colliders(benchmark::State& state) {
    TestApp app;
    std::string things = R"({"name": "Apple", "components": [
        {"$type": "CircleCollider"}, {"$type": "Body"}, {"$type": "DraggableItem", "_ignoreY": false}]})";
    // A grid of ten by ten, a unit apart, from (-5, -5) to (4, 4): stone 37 is at (2, -2).
    for (int i = 0; i < 100; ++i)
        things += fmt::format(R"(, {{"name": "Stone", "position": [{}, {}], "components": [
            {{"$type": "SpriteRenderer"}}, {{"$type": "BoxCollider"}}]}})",
                              i % 10 - 5, i / 10 - 5);
    OpenPlayground(app, things);
    app.Step();
    const auto controller = app.World().Find<DragNDrop::DragNDropController>();
    const auto apple = app.World().Find<DragNDrop::DraggableItem>();
    controller->AssignDraggableItem(apple);

    DragNDrop::SwipeInput finger;
    float way = 0;
    for (auto _ : state) {
        way += 7;
        // The finger moves 7 to the right each time and wraps at 1280: after 183 moves, 1281
        // becomes 1.
        finger.EndPosition = {std::fmod(way, 1280.0f), 400};
        controller->ManualDrag(finger);
        // Called directly, without a step of the app, so that only the drag and the apple's own
        // physics step are timed.
        apple->OnPhysicsStep();
    }
    // An apple still at the origin would mean that the drag had no effect and the time says
    // nothing.
    if (apple->Place().Position() == Vector3()) state.SkipWithError("It has not moved.");
}
BENCHMARK(DragAmong100Colliders)->Unit(benchmark::kMicrosecond);

// A thing with a picture, a body and a collider.
void TakeFromAPoolAndReturn(benchmark::State& state) {
    TestApp app;
    app.Put("Pear.template", R"({"name": "Pear", "components": [
        {"$type": "SpriteRenderer"}, {"$type": "Body"}, {"$type": "CircleCollider"}, {"$type": "DraggableItem"}]})");
    OpenPlayground(app, R"({"name": "Pantry", "components": [
        {"$type": "PooledSpawnItemFactory", "_templates": [{"id": "Pear", "template": "Pear"}]}]})");
    app.Step();
    const auto pantry = app.World().Find<Factories::PooledSpawnItemFactory>();
    for (int taken = 1; auto _ : state) {
        pantry->ReturnToPool("Pear", pantry->Spawn("Pear"));
        // Every 16th round goes on to the untimed step below; the others end here, which spares
        // them the cost of pausing the clock.
        if (taken++ % 16 > 0) continue;
        state.PauseTiming();
        app.Step();  // clears away what a frame clears away
        state.ResumeTiming();
    }
    // One child after many rounds shows that the same pear was handed out again and again.
    if (app.Find("Pantry")->Children().size() != 1) state.SkipWithError("It was not used again.");
}
BENCHMARK(TakeFromAPoolAndReturn)->Unit(benchmark::kMicrosecond);

void AFrameWith100Tweens(benchmark::State& state) {
    TestApp app;
    std::string ducks;
    // 25 ducks with four tweens each make the 100. Their duration of 10000 keeps them running
    // through the whole measurement.
    for (int i = 0; i < 25; ++i)
        ducks += fmt::format(R"({}{{"name": "Duck", "components": [{{"$type": "SpriteRenderer"}},
            {{"$type": "DoOnStart", "_operation": {{"$type": "ParallelOperation", "_subOperations": [
                {{"$type": "MoveTweenOperation", "_position": [90, 0, 0], "_duration": 10000}},
                {{"$type": "RotateTweenOperation", "_endRotation": [0, 0, 90], "_duration": 10000}},
                {{"$type": "ScaleOperation", "_duration": 10000}},
                {{"$type": "FadeTweenOperation", "_duration": 10000}}]}}}}]}})",
                             i ? ", " : "");
    app.Put("pond.scene", R"({"objects": [)" + ducks + "]}");
    app.Open("pond");
    // The first step is left out of the timing, so that starting the operations does not count as
    // a frame.
    app.Step();
    for (auto _ : state) app.Step();
    if (app.Find("Duck")->Place().Position() == Vector3()) state.SkipWithError("They do not move.");
}
BENCHMARK(AFrameWith100Tweens)->Unit(benchmark::kMicrosecond);

}  // namespace

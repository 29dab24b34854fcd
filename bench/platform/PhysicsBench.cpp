/*
 * Times the physics with 100 bodies and 50 triggers: a step of the world, and point queries with
 * and without a move just before them. All three start from Playroom, which builds the scene and
 * lets it settle in its constructor. The queries run without steps between them, so they meet the
 * same heap in each turn.
 */
#include <benchmark/benchmark.h>

#include "platform/drawing/SpriteRenderer.h"
#include "platform/physics/Body.h"
#include "platform/physics/Colliders.h"
#include "platform/physics/Contacts.h"
#include "platform/physics/Physics.h"
#include "support/TestApp.h"

namespace {

// Takes the trigger calls and does next to nothing with them, so that the time is that of the
// physics and the delivery.
class Counter : public Behaviour, public TriggerListener {
public:
    void OnTriggerStay(Collider&) override { ++meetings; }
    int meetings = 0;
};

// A heap of things on a floor, and zones that they lie in.
struct Playroom {
    Playroom() {
        const Ref<BoxCollider> floor =
            app.World().Make("Floor", {.position = Vector3(0, -1)})->AddComponent<BoxCollider>();
        // With a height of 2 around y = -1, the top of the floor is at 0.
        floor->SetSize({60, 2});
        // Four rows of 25, with boxes and circles in turn: thing 26 is a box at (-16.5, 1.7).
        for (int i = 0; i < 100; ++i) {
            const Ref<SceneObject> thing = app.World().Make(
                "Thing", {.position = Vector3(float(i % 25) * 1.5f - 18, 0.6f + float(i / 25) * 1.1f)});
            thing->AddComponent<Body>();
            thing->AddComponent<SpriteRenderer>();
            if (i % 2)
                thing->AddComponent<CircleCollider>();
            else
                thing->AddComponent<BoxCollider>();
        }
        for (int i = 0; i < 50; ++i) {
            const Ref<SceneObject> zone =
                app.World().Make("Zone", {.position = Vector3(float(i) * 0.75f - 18, 1)});
            zone->AddComponent<BoxCollider>()->SetTrigger(true);
            zone->AddComponent<Counter>();
        }
        // The things fall and come to lie on each other first, so that the timed steps see a heap
        // and not a fall.
        for (int i = 0; i < 100; ++i) app.Step(Clock::physicsStep);
    }
    TestApp app;
};

void PhysicsStepOf100BodiesAnd50Triggers(benchmark::State& state) {
    Playroom room;
    for (auto _ : state) room.app.Step(Clock::physicsStep);
}
BENCHMARK(PhysicsStepOf100BodiesAnd50Triggers)->Unit(benchmark::kMicrosecond);

void PointQuery(benchmark::State& state) {
    Playroom room;
    Physics& physics = The<Physics>();
    std::array<Hit, 10> hits;
    for (auto _ : state) benchmark::DoNotOptimize(physics.HitsAt({0.1f, 1}, seenLayers, hits));
}
BENCHMARK(PointQuery);

void PointQueryBehindAMove(benchmark::State& state) {
    Playroom room;
    Physics& physics = The<Physics>();
    const Ref<SceneObject> thing = room.app.Find("Thing");
    std::array<Hit, 10> hits;
    float x = 0;
    for (auto _ : state) {
        // Each turn gives a new place, so every query follows a real change. The thing stays at a
        // height of 8, far from the point asked for.
        thing->Place().SetPosition({x += 0.001f, 8});
        benchmark::DoNotOptimize(physics.HitsAt({0.1f, 1}, seenLayers, hits));
    }
}
BENCHMARK(PointQueryBehindAMove);

}  // namespace

/*
 * Times the basic costs of the runtime: copying templates, opening scenes, idle frames,
 * references, signals, tasks, lookups, injection and preferences. Leaf and Twig are small
 * components that serve as the load, and Tree() writes them into the JSON of a template or scene.
 * Garden() gives the container from which the services of a Leaf are filled. Set-up stays ahead of
 * each loop, so that the loops hold little more than the operation itself.
 */
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "platform/assets/Assets.h"
#include "platform/description/Register.h"
#include "platform/services/Container.h"
#include "platform/tasks/Waits.h"
#include "support/TestApp.h"

namespace {

struct IWind {
    virtual ~IWind() = default;
    virtual float Speed() const = 0;
};
class Wind : public IWind {
public:
    float Speed() const override { return 3; }
};

// Has an update, plain values, a reference and five services, so that copying, injecting and
// updating each have something to do.
class Leaf : public Behaviour {
public:
    void OnUpdate() override { ++turns; }

    float weight = 1;
    std::string colour = "green";
    Ref<SceneObject> twig;
    Service<IWind> a, b, c, d;
    Service<Wind> wind;
    int turns = 0;

    // Lists the fields that can be reached by description. The field turns is left out, as it only
    // counts at run time.
    BOOST_DESCRIBE_CLASS(Leaf, (Behaviour), (weight, colour, twig, a, b, c, d, wind), (), ())
};
PLATFORM_REGISTER(Leaf)

class Twig : public Behaviour, public IWind {
public:
    float Speed() const override { return 0; }
    float length = 2;
    BOOST_DESCRIBE_CLASS(Twig, (Behaviour), (length), (), ())
};
PLATFORM_REGISTER(Twig)

std::string Tree(int children) {
    // The root and each child carry a Leaf and a Twig, so Tree(9) makes 10 objects with 20
    // components.
    std::string text =
        R"({"name": "Tree", "components": [{"$type": "Leaf"}, {"$type": "Twig"}], "children": [)";
    for (int i = 0; i < children; ++i)
        text += fmt::format(R"({}{{"name": "Twig{}", "position": [{}, 1], "components": [
            {{"$type": "Leaf", "weight": 2, "colour": "red", "twig": "."}}, {{"$type": "Twig", "length": 3}}]}})",
                            i ? "," : "", i, i);
    return text + "]}";
}

std::shared_ptr<Container> Garden() {
    const auto container = std::make_shared<Container>("Garden");
    // One binding serves both kinds of field in Leaf, Service<IWind> and Service<Wind>.
    container->BindInterfacesAndSelf<Wind>();
    return container;
}

void CopyTemplate(benchmark::State& state) {
    TestApp app;
    const auto garden = Garden();
    app.Put("tree.template", Tree(9));
    const auto tree = The<Assets>().Load<Template>("tree");
    int copies = 0;
    for (auto _ : state) {
        benchmark::DoNotOptimize(garden->Copy(tree->Root()));
        // Copies would otherwise pile up without end. They are cleared only after each hundredth,
        // as pausing the timer has a cost of its own.
        if (++copies % 100) continue;
        state.PauseTiming();
        // Walks a copy of the list, so that destroying a root cannot disturb the loop.
        for (const auto& root : std::vector(app.World().KeptObjects().Roots())) root->Destroy();
        app.World().DestroyGoing();
        state.ResumeTiming();
    }
}
BENCHMARK(CopyTemplate)->Unit(benchmark::kMicrosecond);

void LoadScene(benchmark::State& state) {
    TestApp app;
    const auto garden = Garden();
    // Has to be set before the scene opens, as its Leaf components have services to fill.
    app.World().SetProjectInjector(garden.get());
    app.Put("wood.scene", R"({"objects": [)" + Tree(1999) + "]}");
    for (auto _ : state) app.Open("wood");
}
BENCHMARK(LoadScene)->Unit(benchmark::kMillisecond);

void IdleFrame(benchmark::State& state) {
    TestApp app;
    for (int i = 0; i < 5000; ++i) {
        const Ref<SceneObject> object = app.World().Make("Object");
        // The two calls give different types, and the casts to void let them stand in one
        // conditional. Of 5000 objects 1000 get a Leaf with an update, and 4000 a Twig without
        // one.
        i % 5 == 0 ? void(object->AddComponent<Leaf>()) : void(object->AddComponent<Twig>());
    }
    for (auto _ : state) app.Step();
}
BENCHMARK(IdleFrame)->Unit(benchmark::kMicrosecond);

void ReadRef(benchmark::State& state) {
    TestApp app;
    const Ref<SceneObject> object = app.World().Make("Object");
    for (auto _ : state) benchmark::DoNotOptimize(object->IsSwitchedOn());
}
BENCHMARK(ReadRef);

void RaiseEvent(benchmark::State& state) {
    TestApp app;
    const Ref<SceneObject> owner = app.World().Make("Owner");
    Signal<int> signal;
    int sum = 0;
    // Ten listeners add to the same sum, so each Raise(1) raises it by 10.
    for (int i = 0; i < 10; ++i) Listeners(signal).Add(owner.Get(), [&](int x) { sum += x; });
    for (auto _ : state) signal.Raise(1);
    benchmark::DoNotOptimize(sum);
}
BENCHMARK(RaiseEvent);

// Has no co_await, so nothing in it waits for a frame.
Task<int> AtOnce() { co_return 1; }
void TaskThatNeverWaits(benchmark::State& state) {
    TestApp app;
    for (auto _ : state) benchmark::DoNotOptimize(AtOnce().IsDone());
}
BENCHMARK(TaskThatNeverWaits);

Task<> Forever() {
    while (true) co_await NextFrame();
}
void TenThousandTasks(benchmark::State& state) {
    TestApp app;
    // None of these tasks ever ends, so all 10'000 are still waiting at every step.
    for (int i = 0; i < 10'000; ++i) Detach(Forever());
    for (auto _ : state) app.Step();
}
BENCHMARK(TenThousandTasks)->Unit(benchmark::kMicrosecond);

template <class T>
void LookUp(benchmark::State& state) {
    TestApp app;
    const Ref<SceneObject> object = app.World().Make("Object");
    // The Leaf comes first and is no IWind, so both lookups are after the second component, once
    // by its class and once by its interface.
    object->AddComponent<Leaf>();
    object->AddComponent<Twig>();
    for (auto _ : state) benchmark::DoNotOptimize(object->Find<T>());
}
BENCHMARK(LookUp<Twig>);
BENCHMARK(LookUp<IWind>);

void ResolveSingle(benchmark::State& state) {
    TestApp app;
    const auto garden = Garden();
    for (auto _ : state) benchmark::DoNotOptimize(garden->Resolve<IWind>());
}
BENCHMARK(ResolveSingle);

void InjectFiveFields(benchmark::State& state) {
    TestApp app;
    const auto garden = Garden();
    const Ref<Leaf> leaf = app.World().Make("Object", {.injector = garden.get()})->AddComponent<Leaf>();
    // Fills the same component again in each turn: a, b, c, d and wind.
    for (auto _ : state) garden->Inject(static_cast<Component&>(*leaf));
}
BENCHMARK(InjectFiveFields);

void WritePreference(benchmark::State& state) {
    TestApp app;
    // The timed write changes one key among 200 that already exist.
    for (int i = 0; i < 200; ++i) The<Preferences>().SetInt(fmt::format("Key{}", i), i);
    int value = 0;
    // The value goes up each time, so no write repeats what is already stored.
    for (auto _ : state) The<Preferences>().SetInt("Key7", ++value);
}
BENCHMARK(WritePreference)->Unit(benchmark::kMicrosecond);

}  // namespace

/*
 * Starts and stops toy activities through an activity manager and checks what is told, what is
 * returned and what stays in the world. Start writes a template and its data, then hands the data
 * to the manager, which wakes the toy, tells of the start, lets it play and tells of the result.
 * Two listeners write both messages into one list, so the tests can compare their order. The last
 * test does the same with an activity that is a scene.
 */
#include <gmock/gmock.h>

#include "app/activities/ActivityManager.h"
#include "app/activities/IActivityAwakable.h"
#include "app/activities/SceneActivityManager.h"
#include "app/catalogue/ActivityData.h"
#include "assets/scenes/AssetSceneManager.h"
#include "core/resources/ResourceInstallers.h"
#include "support/Outcome.h"

using namespace Olm_Core::EnvCore::Activities;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Plays for so long, and needs so long to wake.
struct Toy : Activity, Plugins::Olm_Core::EnvCore::IActivityAwakable {
    // Below zero it throws, at zero it finishes without waiting, and above zero it waits with the
    // token, so that stopping the start also ends the wait.
    Task<> AwakeActivity(CancellationToken ct) override {
        if (waking < 0) throw Error("The toy is broken.");
        if (waking > 0) co_await Delay(waking, ct);
    }
    // Zero and negative values end the play without a wait; a negative one then makes OnFinish
    // throw.
    Task<> Process(CancellationToken ct) override {
        if (playing > 0) co_await Delay(playing, ct);
    }
    void OnFinish() override {
        if (playing < 0) throw Error("The toy falls apart.");
    }
    float waking = 0;
    float playing = 0;
    // The description lets the templates set both fields by name, so the keys in the JSON have to
    // match them.
    BOOST_DESCRIBE_CLASS(Toy, (Activity), (), (waking, playing), ())
};
PLATFORM_REGISTER(Toy)

struct ActivityManagerTest : testing::Test {
    // All bindings must be in place before the manager is resolved, and both listeners are added
    // before any test starts something. The container is also bound as an instance of itself, for
    // whoever asks for a Container.
    ActivityManagerTest() {
        using namespace Olm_Core::ResourceManagement;
        ResourceManagementInstaller().InstallBindings(project);
        ResourceAccessInstaller().InstallBindings(project);
        project.Bind<Container>().Instance(held);
        project.Bind<NoRounds, Stats::IActivityRoundsTracker>();
        project.Bind<TemplateActivityManager, IActivityManager>();
        manager = project.Resolve<IActivityManager>();
        starts =
            manager->OnActivityStart().Add([this](const IActivityInfo& info, const ActivityLoadMetaData&) {
                events.push_back(info.Identificator() + " starts");
            });
        // Writes the reason by the name of its enum value, as in "kite ExternalHalt", next to the
        // identifier.
        ends = manager->OnActivityComplete().Add(
            [this](const IActivityInfo& info, const ActivityResult& result) {
                events.push_back(fmt::format("{} {}", info.Identificator(),
                                             boost::describe::enum_to_string(result.finishReason, "?")));
            });
    }
    // Closes the container while the app and the other members still exist, since members are
    // destroyed after this body.
    ~ActivityManagerTest() override { project.Close(); }

    struct NoRounds : Stats::IActivityRoundsTracker {
        int32_t Rounds() const override { return 0; }
        void Increment() override {}
    };

    // The data refers to the template by the name with "-toy" added, and the object itself bears
    // the plain name, so app.Find("kite") finds a toy started as "kite". The task is returned
    // unfinished; a test either drives it with OutcomeOf or lets it hang while something else
    // happens.
    Task<std::shared_ptr<IActivity>> Start(const std::string& name, float waking, float playing) {
        app.Put(name + "-toy.template",
                fmt::format(
                    R"({{"name": "{}", "components": [{{"$type": "Toy", "waking": {}, "playing": {}}}]}})",
                    name, waking, playing));
        app.Put(name + ".data", fmt::format(R"({{"$type": "ActivityData", "_identificator": "{0}",
            "_reference": "{0}-toy"}})",
                                            name));
        return manager->StartActivity(The<Assets>().Load<ActivityData>(name), {});
    }

    TestApp app;
    std::shared_ptr<Container> held = std::make_shared<Container>("Project");
    // Refers to what held owns, so held has to be declared first.
    Container& project = *held;
    Ref<IActivityManager> manager;
    std::vector<std::string> events;
    // Declared last and therefore destroyed first: the listeners write into events and must not
    // outlive it.
    Subscription starts, ends;
};

}  // namespace

TEST_F(ActivityManagerTest, TellsTheResultAlsoAfterAllIsOver) {
    const auto kite = OutcomeOf(app, Start("kite", 0, 0));
    app.Run(0.1);
    EXPECT_FALSE(app.Find("kite"));
    // The object has gone by now, yet the handle from the start still gives the result to those
    // who ask late.
    const ActivityResult result = OutcomeOf(app, kite->WaitForCompletion());
    EXPECT_EQ(result.finishReason, ActivityFinishReason::Completed);
    EXPECT_EQ(result.rounds, 1);
    EXPECT_THAT(events, ElementsAre("kite starts", "kite Completed"));
}

TEST_F(ActivityManagerTest, TheNextOneStopsTheOneBefore) {
    const auto kite = OutcomeOf(app, Start("kite", 0, 1));
    const auto ball = OutcomeOf(app, Start("ball", 0, 9));
    app.Run(2);
    EXPECT_TRUE(app.Find("ball") && !app.Find("kite"));
    // The old activity must report its end before the new one reports its start. The kite had a
    // second to play, so without the halt it would read Completed.
    EXPECT_THAT(events, ElementsAre("kite starts", "kite ExternalHalt", "ball starts"));
    manager->StopCurrentActivity();
    app.Run(0.1);
    EXPECT_EQ(events.back(), "ball ExternalHalt");
}

TEST_F(ActivityManagerTest, WhatFailsToWakeLeavesNothingBehind) {
    // The exception thrown while waking comes out of the start's own task, with its text
    // unchanged.
    EXPECT_EQ(FailureOf<Error>(app, Start("kite", -1, 1)), "The toy is broken.");
    app.Run(0.1);
    EXPECT_FALSE(app.Find("kite"));

    // Needs five seconds to wake and gets half of one before the ball takes its place.
    const auto slow = Start("slow", 5, 1);
    app.Run(0.5);
    const auto ball = OutcomeOf(app, Start("ball", 0, 9));
    app.Run(0.1);
    EXPECT_TRUE(slow.IsDone() && !app.Find("slow") && app.Find("ball"));
    // Neither the kite nor the slow one appears here, because a start is told only after a toy has
    // woken.
    EXPECT_THAT(events, ElementsAre("ball starts"));
    manager->StopCurrentActivity();
}

TEST_F(ActivityManagerTest, WhatFailsAtItsEndIsTakenAwayAllTheSame) {
    // The exception from OnFinish is logged and goes no further: the result still says Completed
    // and the object is still removed.
    app.Expect("The toy falls apart.");
    const auto kite = OutcomeOf(app, Start("kite", 0, -1));
    app.Run(0.1);
    EXPECT_FALSE(app.Find("kite"));
    EXPECT_THAT(events, ElementsAre("kite starts", "kite Completed"));
}

TEST_F(ActivityManagerTest, WhoeverLeavesItWhileItWakesIsDoneWithIt) {
    const auto start = Start("kite", 1, 9);
    app.Run(0.5);
    // Half of the waking second has passed. The start nevertheless yields an activity, and both
    // messages come, the start before the end, with the reason given here.
    app.Find("kite")->Find<Toy>()->Finish(ActivityFinishReason::Exited);
    const auto kite = OutcomeOf(app, start);
    EXPECT_EQ(OutcomeOf(app, kite->WaitForCompletion()).finishReason, ActivityFinishReason::Exited);
    EXPECT_THAT(events, ElementsAre("kite starts", "kite Exited"));
}

TEST_F(ActivityManagerTest, AnActivityCanBeASceneOfItsOwn) {
    // Only the scene variant needs a scene manager, so it is bound here and not in the fixture.
    project.Bind<Olm_Core::SceneManagement::AssetSceneManager, Olm_Core::SceneManagement::ISceneManager>();
    app.Put(
        "pond.scene",
        R"({"objects": [{"name": "Pond", "components": [{"$type": "SceneController", "_stages": ["Stage"]}],
        "children": [{"name": "Stage", "components": [{"$type": "ActivityStage"}, {"$type": "Toy", "playing": 9}]}]}]})");
    app.Put("pond-data.data", R"({"$type": "ActivityData", "_identificator": "pond", "_reference": "pond"})");
    // The components of the loaded scene get their dependencies from this container, so it must be
    // set before the activity starts.
    app.World().SetProjectInjector(&project);
    // Created directly from the container, beside the template manager that is bound as
    // IActivityManager.
    const auto scenes = project.Create<SceneActivityManager>();
    OutcomeOf(app, scenes->StartActivity(The<Assets>().Load<ActivityData>("pond-data"), {}));
    EXPECT_TRUE(app.Find("Stage"));
    scenes->StopCurrentActivity();
}

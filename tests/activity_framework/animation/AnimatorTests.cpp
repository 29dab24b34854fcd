#include "activity_framework/Stage.h"
#include "activity_framework/animation/AnimatorHandler.h"

namespace {

// A duck that quacks for half a second whenever it is told to.
struct DuckTest : StageTest {
    DuckTest() {
        for (const char* clip : {"idle", "quack", "moo"})
            app.Put(std::string(clip) + ".data", R"({"$type": "AnimationClip", "length": 0.5})");
        app.Put("duck.data", R"({"$type": "AnimatorController",
            "parameters": [{"name": "Quack", "kind": "Trigger"}, {"name": "Other", "kind": "Trigger"}],
            "layers": [{"name": "Base", "states": [
                {"name": "Idle", "clip": "idle"},
                {"name": "Quack", "clip": "quack", "transitions": [{"to": "Idle", "atEnd": true}]}],
                "fromAny": [{"to": "Quack", "when": [{"parameter": "Quack"}], "seconds": 0.1}]}]})");
    }

    void SetDuck(const std::string& operation) {
        const std::string duck =
            R"({{"name": "{}", "components": [{{"$type": "Animator", "controller": "duck"}},
            {{"$type": "AnimatorHandler", "_animator": "."}}]}}, )";
        Set(fmt::format(fmt::runtime(duck), "Duck") + fmt::format(fmt::runtime(duck), "Twin") +
            Stage(operation));
    }

    // Frames until it is done, at most 100.
    int Length(const Task<>& run) {
        int frames = 0;
        for (; !run.IsDone() && frames < 100; ++frames) app.Step(0.02);
        return frames;
    }
};

constexpr const char* quack =
    R"({"$type": "PlayAnimationOperation", "_animator": "Duck", "_triggerName": "Quack"})";

}  // namespace

TEST_F(DuckTest, AnAnimationIsWaitedForFromItsStartToItsEnd) {
    SetDuck(quack);
    app.Run(0.1);
    EXPECT_NEAR(Length(Begin()), 25, 5);

    const Task<> first = Begin();
    app.Run(0.3);
    EXPECT_NEAR(Length(Begin()), 25, 5) << "the same state begins anew";
    EXPECT_TRUE(first.IsDone());

    const Task<> last = Begin();
    app.Find("Duck")->Destroy();
    EXPECT_LT(Length(last), 3);
}

TEST_F(DuckTest, AChangeOfStateIsWaitedFor) {
    SetDuck(R"({"$type": "WaitForStateChangeOperation", "_animator": "Duck"})");
    app.Run(0.1);
    const Task<> run = Begin();
    EXPECT_EQ(Length(run), 100);
    app.Find("Duck")->Find<platform::Animator>()->SetTrigger("Quack");
    EXPECT_NEAR(Length(run), 6, 2);
}

TEST_F(DuckTest, AClipIsReplacedOnOneDuckOnly) {
    SetDuck(
        R"({"$type": "OverrideAnimationOperation", "_target": "Duck", "_key": "quack", "_animationClip": "moo"})");
    OutcomeOf(app, Begin());
    EXPECT_EQ(app.Find("Duck")->Find<Misc::AnimatorHandler>()->GetAnimatorOverridesKeys().size(), 1u);
    EXPECT_TRUE(app.Find("Twin")->Find<Misc::AnimatorHandler>()->GetAnimatorOverridesKeys().empty());
}

/*
 * Runs tween operations on an object called Duck and checks both the task of the run and the state
 * the duck is left in. Each test sets up the scene with SetDuck, starts the operation with Begin,
 * lets part of the duration pass and then looks or interferes. Together they cover how a run ends,
 * who owns a tween, and what a repeated run starts from.
 */
#include "activity_framework/Stage.h"
#include "platform/drawing/SpriteRenderer.h"
#include "platform/motion/Tween.h"

namespace {

struct TweenTest : StageTest {
    Transform& Duck() { return app.Find("Duck")->Place(); }
    // The extra objects are pasted behind the stage, so the text must bring its own leading comma.
    // The duck starts at scale 2, which tells a factor from an absolute scale.
    void SetDuck(const std::string& operation, const std::string& more = {}) {
        Set(R"({"name": "Duck", "scale": [2, 2, 1], "components": [{"$type": "SpriteRenderer"}]}, )" +
            Stage(operation) + more);
    }
};

constexpr const char* swim =
    R"({"$type": "MoveTweenOperation", "_target": "Duck", "_position": [10, 0, 0], "_duration": 1})";

}  // namespace

TEST_F(TweenTest, ARunEndsWithItsTweenHoweverThatEnds) {
    // One source serves all cases, and a cancelled source stays so. The fourth case cancels it,
    // which is why the case that begins cancelled has to come last.
    const CancellationSource source;
    const auto cancel = [&] { source.Cancel(); };
    const auto kill = [&] { OutcomeOf(app, SafeExecute(app.Find("Stop")->Find<Operation>(), {})); };
    const auto destroy = [&] { app.Find("Duck")->Destroy(); };
    struct Case {
        std::function<void()> end;
        TaskStatus status;
        float x;  // where the duck is then
    };
    // The move covers 10 in one second: 0.6 seconds give 6, killing jumps to the end at 10, and
    // cancelling at half time leaves the duck at 5.
    for (const Case& each : {Case{[] {}, TaskStatus::Running, 6},
                             {kill, TaskStatus::Completed, 10},
                             {destroy, TaskStatus::Completed, 0},
                             {cancel, TaskStatus::Cancelled, 5},
                             {[] {}, TaskStatus::Cancelled, 0}}) {  // cancelled before it begins
        SetDuck(swim,
                R"(, {"name": "Stop", "components": [{"$type": "KillTweensOperation", "_target": "Duck"}]})");
        const Task<> run = Begin(source.Token());
        app.Run(0.5);
        each.end();
        app.Run(0.1);
        EXPECT_EQ(run.Status(), each.status);
        // The destroyed duck can't be found, so its x is not compared. A tolerance of 0.3 is worth
        // 0.03 seconds of the way.
        if (app.Find("Duck")) EXPECT_NEAR(Duck().Position().x, each.x, 0.3);
    }
}

TEST_F(TweenTest, AFadeBelongsToTheSprite) {
    SetDuck(R"({"$type": "FadeTweenOperation", "_target": "Duck", "_duration": 1})");
    const Task<> run = Begin();
    app.Run(0.5);
    // Completing the tweens of the transform must not touch the fade, which needs its full second:
    // 0.5 and 0.6 together pass it.
    CompleteTweens(Duck());
    EXPECT_FALSE(run.IsDone());
    app.Run(0.6);
    EXPECT_TRUE(run.IsDone());
    EXPECT_EQ(app.Find("Duck")->Find<SpriteRenderer>()->GetColour().a, 0);
}

TEST_F(TweenTest, WithoutDurationAMoveIsDoneAtOnce) {
    SetDuck(R"({"$type": "MoveToPointTweenOperation", "_target": "Duck", "_point": "Pond"})",
            R"(, {"name": "Pond", "position": [3, 1]})");
    // Asked without a single frame in between, so the move has to happen within Begin itself.
    EXPECT_TRUE(Begin().IsDone());
    EXPECT_EQ(Duck().Position(), Vector3(3, 1, 0));
}

// A run in the boot of an activity comes before the start of the operation.
TEST_F(TweenTest, ScalesAreTimesTheFirstOne) {
    SetDuck(R"({"$type": "ScaleOperation", "_target": "Duck", "_scale": [1.5, 1, 1], "_duration": 0.1})",
            R"(, {"name": "Back", "components": [{"$type": "ResetScaleOperation", "_target": "Duck"}]})");
    // Begun before any frame has passed, so the first scale must be known by then.
    const Task<> early = Begin();
    for (int run = 0; run < 3; ++run) {
        app.Run(0.2);
        // 2 times 1.5 is 3 after every run; a factor on the current scale would give 4.5 after the
        // second.
        EXPECT_EQ(Duck().LocalScale(), Vector3(3, 2, 1));
        OutcomeOf(app, Begin());
    }
}

TEST_F(TweenTest, ATurnTakesOverFromTheOneBefore) {
    SetDuck(
        R"({"$type": "AddRotationTweenOperation", "_target": "Duck", "_rotationAmount": 90, "_rotateTime": 1, "_rotateEase": "Linear"})");
    const Task<> first = Begin();
    app.Run(0.5);
    const Task<> second = Begin();
    app.Run(0.1);
    EXPECT_EQ(first.Status(), TaskStatus::Completed);
    EXPECT_FALSE(second.IsDone());
    app.Run(1);
    // The first turn stops at 45 degrees after half its second, and the second adds its 90 to
    // that. Its status above is Completed, although it never reached 90.
    EXPECT_NEAR(Duck().EulerAngles().z, 45 + 90, 2);
}

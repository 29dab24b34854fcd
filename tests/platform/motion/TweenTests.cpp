/*
 * Drives tweens and sequences with the steps of a TestApp and compares places, scales and angles
 * at chosen moments. A tween starts when it is made and moves with the following steps; Ended()
 * gives a task, which Note() turns into the word "completed" or "cancelled". The numbers rely on
 * steps of a sixtieth of a second and, where a test sets no ease, on OutQuad. Stopping a tween,
 * cancelling its wait and losing its target are kept apart by that word and by whether onEnd was
 * called.
 */
#include <gtest/gtest.h>

#include "platform/base/Errors.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/SpriteRenderer.h"
#include "platform/motion/Sequence.h"
#include "platform/motion/TweenPlayer.h"
#include "platform/tasks/Waits.h"
#include "support/Printers.h"
#include "support/TestApp.h"

namespace {

// The task is taken by value, so it lives as long as this coroutine. The text is a bare pointer
// and must outlive the wait.
Task<> Note(Task<> task, std::string* end) {
    try {
        co_await task;
        *end = "completed";
    } catch (const OperationCancelled&) {
        *end = "cancelled";
    }
}

struct TweenTest : testing::Test {
    TestApp app;
    // The members below build on each other in this order: the ball needs the app, and its place
    // needs the ball.
    Ref<SceneObject> ball = app.World().Make("Ball");
    Transform& place = ball->Place();
    std::string end = "running";

    // Waits in the background, and writes down how it ended.
    void Await(Task<> task) { Detach(Note(std::move(task), &end)); }
};

}  // namespace

TEST_F(TweenTest, EasesStartAtZeroEndAtOneAndUnsetMeansOutQuad) {
    // The loop relies on InOutBounce being the last ease; one added behind it would not be tested.
    for (int i = 0; i <= int(Ease::InOutBounce); ++i) {
        EXPECT_NEAR(Eased(Ease(i), 0), 0, 1e-5f) << i;
        EXPECT_NEAR(Eased(Ease(i), 1), 1, 1e-5f) << i;
        for (float t = 0; t < 1; t += 0.001f)  // no jumps
            ASSERT_NEAR(Eased(Ease(i), t), Eased(Ease(i), t + 0.001f), 0.05f) << i << " at " << t;
    }
    // OutQuad at one half is 1 - 0.5 * 0.5 = 0.75.
    EXPECT_FLOAT_EQ(Eased(Ease::Unset, 0.5f), 0.75f);
    EXPECT_FLOAT_EQ(Eased(Ease::InBounce, 0.5f), 1 - Eased(Ease::OutBounce, 0.5f));
    EXPECT_GT(Eased(Ease::OutBack, 0.6f), 1);
}

TEST_F(TweenTest, MovesOverItsTimeAndTellsItsEndOnce) {
    int updates = 0, ends = 0;
    MoveTo(place, {4, 0},
           {.seconds = 0.1f,
            .ease = Ease::Linear,
            .delay = 0.05f,
            .onUpdate = [&] { ++updates; },
            .onEnd = [&] { ++ends; }});
    app.Run(0.05);
    EXPECT_EQ(place.Position(), Vector3(0, 0));
    // The delay comes on top of the duration: 0.1 seconds in, half of the move is done, and x is 4
    // * 0.5 = 2.
    app.Run(0.05);
    EXPECT_EQ(place.Position(), Vector3(2, 0));
    app.Run(1);
    EXPECT_EQ(place.Position(), Vector3(4, 0));
    // The delay and the move take nine steps together, but waiting makes no updates, nor does the
    // time after the end.
    EXPECT_EQ(updates, 7);
    EXPECT_EQ(ends, 1);
}

TEST_F(TweenTest, AZeroDurationArrivesWithTheNextTweens) {
    Await(MoveTo(place, {1, 2}, {}).Ended());
    // Even without a duration nothing moves inside the call; the value is written with the next
    // step.
    EXPECT_EQ(place.Position(), Vector3(0, 0));
    app.Step();
    EXPECT_EQ(place.Position(), Vector3(1, 2));
    EXPECT_EQ(end, "completed");
}

TEST_F(TweenTest, KilledByTargetItsWaitCompletesAndCancelledItIsCancelled) {
    bool hasArrived = false;
    const CancellationSource source;
    // Each start sets the place back to zero, so the cases below do not build on each other.
    const auto start = [&] {
        place.SetPosition({});
        return MoveTo(place, {1, 0},
                      {.seconds = 1, .ease = Ease::Linear, .onEnd = [&] { hasArrived = true; }});
    };

    Await(start().Ended(source.Token()));
    app.Run(0.5);
    KillTweens(place);
    app.Run(0.5);
    // Killing leaves the ball where it is and does not call onEnd, but for the waiting code it is
    // a normal end.
    EXPECT_EQ(end, "completed");
    EXPECT_EQ(place.Position(), Vector3(0.5f, 0));

    Await(start().Ended(source.Token()));
    app.Run(0.5);
    source.Cancel();
    app.Run(0.5);
    EXPECT_EQ(end, "cancelled");
    EXPECT_EQ(place.Position(), Vector3(0.5f, 0));

    Await(start().Ended(source.Token()));  // cancelled before it starts
    EXPECT_EQ(end, "cancelled");
    app.Step();
    EXPECT_EQ(place.Position(), Vector3(0, 0));
    EXPECT_FALSE(hasArrived);

    // The first source stays cancelled for good, so this case needs a new one.
    const CancellationSource hurry;
    Await(start().Ended(hurry.Token(), WhenCancelled::Complete));
    app.Step();
    hurry.Cancel();
    // With Complete the ball jumps to its target and onEnd runs inside Cancel(), before any step.
    // The wait still ends as cancelled.
    EXPECT_EQ(place.Position(), Vector3(1, 0));
    EXPECT_TRUE(hasArrived);
    app.Step();
    EXPECT_EQ(end, "cancelled");
}

TEST_F(TweenTest, ADestroyedTargetEndsItsTweensBehindAllDestroySteps) {
    class Owner : public Behaviour {
    public:
        void OnDestroy() override { source.Cancel(); }
        CancellationSource source;
    };
    const Ref<SceneObject> parent = app.World().Make("Parent");
    const Ref<Owner> owner = app.World().Make("Owner", {.parent = parent.Get()})->AddComponent<Owner>();
    ball->SetParent(parent.Get());

    std::string other = "running";
    bool hasArrived = false;
    // The duration is shorter than a step, so a tween that outlived its target would arrive at
    // once and set hasArrived.
    const TweenPlan plan = {.seconds = 0.01f, .onEnd = [&] { hasArrived = true; }};
    Await(MoveTo(place, {1, 0}, plan).Ended(owner->source.Token()));
    Detach(Note(MoveTo(place, {1, 0}, plan).Ended(), &other));
    parent->Destroy();
    app.Step();
    EXPECT_EQ(end + " " + other, "running running");
    app.Step();
    // OnDestroy() has cancelled the token before the tweens are ended, so the first wait sees the
    // cancellation. In the opposite order it would be "completed" like the other.
    EXPECT_EQ(end + " " + other, "cancelled completed");
    EXPECT_FALSE(hasArrived);
}

TEST_F(TweenTest, RunsOnWhileItsTargetIsSwitchedOffAndWhileTheGameStandsStill) {
    ball->SetActive(false);
    The<Clock>().SetTimeScale(0);
    MoveTo(place, Along::X, 1, {.seconds = 0.1f, .ignoresTimeScale = true});
    // Each of the two tweens writes one axis, so they share the place without overwriting each
    // other.
    MoveTo(place, Along::Y, 1, {.seconds = 0.1f});
    app.Run(0.2);
    EXPECT_EQ(place.Position(), Vector3(1, 0));
    The<Clock>().SetTimeScale(1);
    app.Run(0.2);
    EXPECT_EQ(place.Position(), Vector3(1, 1));
}

TEST_F(TweenTest, AFadeBelongsToTheRendererAndAMoveToTheTransform) {
    const Ref<SpriteRenderer> renderer = ball->AddComponent<SpriteRenderer>();
    const Ref<Camera> camera = ball->AddComponent<Camera>();
    FadeTo(*renderer, 0, {.seconds = 1});
    MoveTo(place, {1, 0}, {.seconds = 1});
    ZoomTo(*camera, 2, {.seconds = 1});
    app.Run(0.5);
    // Tweens belong to the component they change, so this finishes the move but neither the fade
    // nor the zoom.
    CompleteTweens(place);
    EXPECT_EQ(place.Position(), Vector3(1, 0));
    // OutQuad is at 0.75 after half the time, which leaves 1 - 0.75 = 0.25.
    EXPECT_FLOAT_EQ(renderer->GetColour().a, 0.25f);
    app.Run(0.5);
    EXPECT_EQ(renderer->GetColour(), Colour(1, 1, 1, 0));
    EXPECT_EQ(camera->OrthographicSize(), 2);
}

TEST_F(TweenTest, TurnsPast360DegreesOrTheShortestWay) {
    // Returns the angle half way, then completes the tween so that it cannot disturb the next call
    // and the place holds the final angle.
    const auto angleAfterHalf = [&](float from, float to, Turning turning) {
        place.SetRotation(Quaternion::Flat(from));
        const Tween tween = TurnTo(place, {0, 0, to}, {.seconds = 1, .ease = Ease::Linear}, turning);
        app.Run(0.5);
        const float angle = place.EulerAngles().z;
        tween.Complete();
        return angle;
    };
    EXPECT_NEAR(angleAfterHalf(0, 720, Turning::Full), 0, 0.01f);
    EXPECT_NEAR(angleAfterHalf(0, 540, Turning::Full), 270, 0.01f);
    EXPECT_NEAR(angleAfterHalf(350, 370, Turning::Full), 0, 0.01f);
    // Full takes the numbers as they are and turns back through (350 + 10) / 2 = 180.
    EXPECT_NEAR(angleAfterHalf(350, 10, Turning::Full), 180, 0.01f);
    // The shortest way is 20 degrees forward, so the middle is 360. This may be read as just below
    // 360 or as 0, hence the difference.
    EXPECT_NEAR(std::abs(DeltaAngle(angleAfterHalf(350, 10, Turning::Shortest), 0)), 0, 0.01f);
    // Here the 420 are added to the 30: half way is 30 + 210 = 240, and the end is 450, which
    // reads as 90.
    EXPECT_NEAR(angleAfterHalf(30, 420, Turning::AddedWorldAxes), 240, 0.01f);
    EXPECT_NEAR(place.EulerAngles().z, 90, 0.01f);
}

TEST_F(TweenTest, JumpsInHopsAndLandsWhereItShall) {
    JumpTo(place, {4, 0}, {.height = 2, .count = 2}, {.seconds = 0.8f, .ease = Ease::Linear});
    app.Run(0.2);
    // Each of the two hops takes 0.4 seconds and 2 units, so this is the top of the first one.
    EXPECT_EQ(place.Position(), Vector3(1, 2));
    app.Run(0.2);
    EXPECT_EQ(place.Position(), Vector3(2, 0));
    app.Run(0.4);
    EXPECT_EQ(place.Position(), Vector3(4, 0));
}

TEST_F(TweenTest, AShakeStaysWithinItsStrengthAndEndsWhereItBegan) {
    place.SetPosition({5, 5});
    ShakePosition(place, {.strength = {1, 0, 0}, .vibrato = 10}, {.seconds = 1, .ease = Ease::Linear});
    float farthest = 0;
    // Stops one step before the end of the second, so that the last step alone has to bring the
    // ball back.
    for (int i = 0; i < 59; ++i) {
        app.Step();
        EXPECT_EQ(place.Position().y, 5);
        farthest = std::max(farthest, std::abs(place.Position().x - 5));
    }
    EXPECT_GT(farthest, 0.3f);
    EXPECT_LE(farthest, 1);
    app.Step();
    EXPECT_EQ(place.Position(), Vector3(5, 5));
}

TEST_F(TweenTest, ASequencePlaysItsPartsInTurnAndCanBePlayedAgain) {
    std::string story;
    const auto say = [&](const char* word) { return [&story, word] { story += word; }; };
    // Join starts together with the part before it, and what is appended next waits for the longer
    // of the two. The move takes 0 to 0.1, the scaling 0 to 0.2, the interval lasts until 0.3,
    // then comes the call, and the way back ends at 0.4.
    const Tween sequence = Sequence(place, {.onEnd = say("end")})
                               .Append(MoveTo(place, Along::X, 1, {.seconds = 0.1f, .onEnd = say("there ")}))
                               .Join(ScaleTo(place, {2, 2, 2}, {.seconds = 0.2f}))
                               .AppendInterval(0.1f)
                               .AppendCall(say("back "))
                               .Append(MoveTo(place, Along::X, 0, {.seconds = 0.1f}));
    Await(sequence.Ended());
    app.Run(0.25);
    EXPECT_EQ(place.Position(), Vector3(1, 0));
    EXPECT_EQ(place.LocalScale(), Vector3(2, 2, 2));
    EXPECT_EQ(story, "there ");
    app.Run(0.15);
    EXPECT_EQ(place.Position(), Vector3(0, 0));
    EXPECT_EQ(story, "there back end");
    EXPECT_EQ(end, "completed");

    // A finished sequence can start again: the old scale is back at once, and the callbacks are
    // called a second time.
    sequence.Restart();
    EXPECT_EQ(place.LocalScale(), Vector3(1, 1, 1));
    app.Run(0.4);
    EXPECT_EQ(story, "there back endthere back end");
}

TEST_F(TweenTest, AnEndlessSequenceGoesBackTheWayItCame) {
    Sequence(place, {.rounds = endless, .backAndForth = true})
        .Append(MoveTo(place, {1, 0}, {.seconds = 0.1f, .ease = Ease::Linear}))
        .Append(MoveTo(place, {1, 1}, {.seconds = 0.1f, .ease = Ease::Linear}));
    app.Run(0.2);
    EXPECT_EQ(place.Position(), Vector3(1, 1));
    app.Run(0.15);
    // One way takes 0.2 seconds. At 0.35 the way back has 0.05 left, which is the middle of the
    // first move.
    EXPECT_EQ(place.Position(), Vector3(0.5f, 0));
    app.Run(0.2);
    // At 0.55 the third round is 0.15 in, the middle of the second move.
    EXPECT_EQ(place.Position(), Vector3(1, 0.5f));
}

TEST_F(TweenTest, EveryRoundOfASequenceMakesItsCalls) {
    int starts = 0, ends = 0;
    Sequence(place, {.rounds = 3}).AppendCall([&] { ++starts; }).AppendInterval(0.1f).AppendCall([&] {
        ++ends;
    });
    app.Run(0.15);
    // Both counters in one number: the second round has begun and the first has ended, so 2 * 10 +
    // 1.
    EXPECT_EQ(starts * 10 + ends, 21);
    app.Run(1);
    EXPECT_EQ(starts * 10 + ends, 33);
}

TEST_F(TweenTest, OneFaultyTweenLeavesTheOthersAlone) {
    app.Expect("A tween failed");
    TweenValue(place, 0.0f, 1.0f, [](float) { throw Error("broken"); }, {.seconds = 1});
    // Started behind the faulty tween, so it arrives only if the error does not stop the rest of
    // the step.
    MoveTo(place, {1, 0}, {});
    app.Run(0.1);
    EXPECT_EQ(place.Position(), Vector3(1, 0));
}

TEST_F(TweenTest, DataPlaysTweensWhichComeBackHoweverOftenTheyAreTouched) {
    // Two rounds back and forth are one way out and one way back, so the scale ends where it
    // began.
    app.Put("drum.template", R"({"name": "Drum", "components": [
        {"$type": "TweenPlayer", "does": "Scale", "by": [1.2, 0.5, 1], "seconds": 0.1, "rounds": 2,
         "backAndForth": true},
        {"$type": "TweenPlayer", "by": [1, 0], "seconds": 1, "ease": "Linear", "playsAtOnce": true}]})");
    const Ref<SceneObject> drum = app.Copy("drum");
    const Ref<TweenPlayer> squash = drum->Find<TweenPlayer>();
    // Each touch comes while the last squash, 0.2 seconds long, still runs. If a new one took the
    // squashed scale for its beginning, the drum would not return to 1.
    for (int touch = 0; touch < 3; ++touch) {
        squash->Play();
        app.Step();
        EXPECT_LT(drum->Place().LocalScale().y, 1);
        app.Run(0.04);
    }
    app.Run(1);
    EXPECT_EQ(drum->Place().LocalScale(), Vector3(1, 1, 1));
    EXPECT_EQ(drum->Place().LocalPosition(), Vector3(1, 0));
}

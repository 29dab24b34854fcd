/*
 * Runs animators on small controllers written as JSON and reads the outcome from the object they
 * move. Make() stores a controller and a template under fixed names and returns the Animator of a
 * fresh copy; a test then sets parameters, lets time pass with Run(), Step() or Update(), and
 * looks at the current state and at x. As the pose clips hold x at 0, 1, 2 and 3, a value in
 * between shows a blend and its share. The behaviours at the top act on the animator from within
 * its own update, which tests the order in which states are left, entered and chosen.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "platform/assets/Assets.h"
#include "platform/base/Errors.h"
#include "platform/description/Register.h"
#include "platform/motion/Animator.h"
#include "platform/motion/ClipPlayer.h"
#include "platform/motion/Tween.h"
#include "support/Printers.h"
#include "support/TestApp.h"

namespace {

// Hears what clips call.
class Ears : public Behaviour {
public:
    void Step() { heard += "step "; }
    void Say(std::string word) { heard += word + " "; }
    void Count(int number) { heard += std::to_string(number) + " "; }

    std::string heard;

    // Clips name these methods as text in their events, so a method must be listed here to be
    // called.
    BOOST_DESCRIBE_CLASS(Ears, (Behaviour), (Step, Say, Count), (), ())
};
PLATFORM_REGISTER(Ears)

// Draws a lot when its sub-machine is entered.
class Draw : public StateBehaviour {
public:
    // The sub-machine's entry conditions are tested after this call, so they already see the new
    // number.
    void OnEnter(Animator& animator, int) const override { animator.SetInt("Lot", lot); }

    int lot = 0;

    BOOST_DESCRIBE_CLASS(Draw, (StateBehaviour), (lot), (), ())
};
PLATFORM_REGISTER(Draw)

// Tells the animator when its state is left.
class Farewell : public StateBehaviour {
public:
    // The weight goes to the layer above the one whose state is left, so a controller that uses
    // this needs a further layer.
    void OnExit(Animator& animator, int layer) const override { animator.SetLayerWeight(layer + 1, 0.5f); }

    BOOST_DESCRIBE_CLASS(Farewell, (StateBehaviour), (), (), ())
};
PLATFORM_REGISTER(Farewell)

// Puts the whole object away, as pools do with what has ended.
class PutAway : public StateBehaviour {
public:
    // Switching the object off here happens in the middle of the animator's own update, which must
    // bear it.
    void OnEnter(Animator& animator, int) const override { animator.Object().SetActive(false); }
    void OnExit(Animator& animator, int) const override { animator.Object().SetActive(false); }

    BOOST_DESCRIBE_CLASS(PutAway, (StateBehaviour), (), (), ())
};
PLATFORM_REGISTER(PutAway)

struct AnimatorTest : testing::Test {
    AnimatorTest() {
        // Each clip holds x at a number of its own, so that one look tells what plays.
        PutPose("idle", 0);
        PutPose("wave", 1);
        PutPose("dance", 2);
        PutPose("bow", 3);
        app.Put("slide.data", R"({"$type": "AnimationClip", "loops": true,
            "tracks": [{"field": "position", "keys": [[0, [0, 0]], [1, [10, 0]]]}]})");
    }

    // A single key at time 0 gives no duration, so the length of one second is set explicitly;
    // "atEnd" transitions depend on it.
    void PutPose(const std::string& name, int x) {
        const std::string place = "[" + std::to_string(x) + ", 0]";
        app.Put(name + ".data", R"({"$type": "AnimationClip", "length": 1,
            "tracks": [{"field": "position", "keys": [[0, )" +
                                    place + "]]}]}");
    }

    std::shared_ptr<AnimationClip> Clip(const std::string& name) {
        return The<Assets>().Load<AnimationClip>(name);
    }

    // An animator whose controller has these members.
    Ref<Animator> Make(const std::string& members) {
        // The names are fixed, so a second call replaces the controller and the template of the
        // first. More copies of the same bear come from app.Copy("bear") after this call.
        app.Put("bear moves.data", R"({"$type": "AnimatorController", )" + members + "}");
        app.Put("bear.template", R"({"name": "Bear", "components": [{"$type": "Ears"},
            {"$type": "Animator", "controller": "bear moves"}], "children": [{"name": "Arm"}, {"name": "Hat"}]})");
        return app.Copy("bear")->Find<Animator>();
    }

    static float X(const Ref<Animator>& animator) { return animator->Place().LocalPosition().x; }

    TestApp app;
};

// "Wave" is a trigger and used up when taken, while "Dance" is a switch that stays as set. Both
// are looked at from any state, even from the one they lead to. Transitions without "seconds"
// change at once; the way from "Dance" to "Idle" blends for half a second.
constexpr const char* waving = R"(
    "parameters": [{"name": "Wave", "kind": "Trigger"}, {"name": "Dance"}],
    "layers": [{"name": "Base",
        "states": [{"name": "Idle", "clip": "idle"},
                   {"name": "Wave", "clip": "wave", "transitions": [{"to": "Idle", "atEnd": true}]},
                   {"name": "Dance", "clip": "dance", "transitions": [
                       {"to": "Idle", "when": [{"parameter": "Dance", "is": "Off"}], "seconds": 0.5}]}],
        "fromAny": [{"to": "Wave", "when": [{"parameter": "Wave"}]},
                    {"to": "Dance", "when": [{"parameter": "Dance"}]}]}])";

}  // namespace

TEST_F(AnimatorTest, AClipMovesWhatItNamesAndCallsTheObjectsMethods) {
    app.Put("walk.data", R"({"$type": "AnimationClip", "loops": true, "length": 1,
        "tracks": [{"path": "Arm", "field": "rotation", "keys": [[0, 0], [1, 720]]},
                   {"path": "Hat", "field": "active", "keys": [[0, true], [0.5, false]]},
                   {"path": "Hat", "field": "Transform.scale", "keys": [[0, [1, 1, 1], "InQuad"], [1, [5, 1, 1]]]}],
        "events": [{"time": 0, "call": "Step"}, {"time": 0.5, "call": "Say", "with": "hey"},
                   {"time": 1, "call": "Count", "with": 7}, {"time": 0.7, "call": "Sneeze"}]})");
    // The event at 0.7 finds no method and is logged, but the one at 1 is still called after it.
    app.Expect("Bear has no method 'Sneeze'");
    const Ref<Animator> bear =
        Make(R"("layers": [{"name": "Base", "states": [{"name": "Walk", "clip": "walk"}]}])");
    const Ref<SceneObject> hat = bear->Object().FindChild("Hat");
    app.Run(0.25);
    // A quarter of 720 degrees is 180.
    EXPECT_NEAR(bear->Object().FindChild("Arm")->Place().EulerAngles().z, 180, 0.1f);
    EXPECT_TRUE(hat->IsActive());
    // InQuad squares the progress: 1 + 4 * 0.25 * 0.25 = 1.25.
    EXPECT_NEAR(hat->Place().LocalScale().x, 1.25f, 0.001f);
    app.Run(0.5);
    EXPECT_FALSE(hat->IsActive());
    app.Run(0.25);
    // After exactly one second the event at the end has been called, but "Step" of the next round
    // has not.
    EXPECT_EQ(bear->Object().Find<Ears>()->heard, "step hey 7 ");
}

TEST_F(AnimatorTest, ATriggerIsTakenByAnUpdateOfZeroSecondsAndStartsTheRunningStateAnew) {
    const Ref<Animator> bear = Make(waving);
    app.Run(0.5);
    EXPECT_TRUE(bear->CurrentState().IsCalled("Idle"));
    bear->SetTrigger("Wave");
    // Setting a trigger just marks it; the state changes with the next update.
    EXPECT_TRUE(bear->CurrentState().IsCalled("Idle"));
    bear->Update(0);
    EXPECT_TRUE(bear->CurrentState().IsCalled("Base.Wave"));
    EXPECT_EQ(bear->CurrentState().time, 0);
    // An update of zero seconds also writes the pose, so no frame shows the old one.
    EXPECT_EQ(X(bear), 1);

    app.Run(0.5);
    EXPECT_NEAR(bear->CurrentState().time, 0.5f, 0.001f);
    bear->SetTrigger("Wave");
    // The transition from any state leads to the running state too, and sets its time back from
    // 0.5 to 0.
    bear->Update(0);
    EXPECT_TRUE(bear->CurrentState().IsCalled("Wave"));
    EXPECT_EQ(bear->CurrentState().time, 0);
    app.Run(0.9);
    EXPECT_TRUE(bear->CurrentState().IsCalled("Wave"));  // used up: it was not started once more
    // Together 1.1 seconds since the new start, which is past the clip's length of 1, so the
    // "atEnd" transition is taken.
    app.Run(0.2);
    EXPECT_TRUE(bear->CurrentState().IsCalled("Idle"));
}

TEST_F(AnimatorTest, ASwitchThatStaysOnEntersItsStateOnce) {
    const Ref<Animator> bear = Make(waving);
    bear->SetBool("Dance", true);
    bear->SetBool("Fly", true);  // unknown
    app.Run(0.5);
    // The condition holds in each update; if it entered the state anew each time, the time would
    // stay near 0.
    EXPECT_GT(bear->CurrentState().time, 0.4f);

    bear->SetBool("Dance", false);
    app.Step();
    EXPECT_TRUE(bear->IsInTransition());
    // During a blend the state being left still counts as the current one, and the target is the
    // next one.
    EXPECT_TRUE(bear->CurrentState().IsCalled("Dance"));
    EXPECT_TRUE(bear->NextState().IsCalled("Idle"));
    app.Run(0.25);
    EXPECT_NEAR(X(bear), 1, 0.001f);  // half way from 2 to 0
    app.Run(0.25);
    EXPECT_FALSE(bear->IsInTransition());
    EXPECT_TRUE(bear->CurrentState().IsCalled("Idle"));
}

TEST_F(AnimatorTest, AnOverriddenClipLeavesTheTwinAlone) {
    const Ref<Animator> bear = Make(waving);
    // Both copies use the same controller, so an override must be kept by the animator and not
    // written into shared data.
    const Ref<Animator> twin = app.Copy("bear")->Find<Animator>();
    app.Step();
    bear->OverrideClip("idle", Clip("bow"));
    app.Step();
    EXPECT_EQ(X(bear), 3);
    EXPECT_EQ(X(twin), 0);
    EXPECT_EQ(bear->CurrentClips()[0], Clip("bow"));
    EXPECT_EQ(twin->CurrentClips()[0], Clip("idle"));
    EXPECT_EQ(bear->Controller()->Clips()[0], Clip("idle"));
    // Null takes the override away, and the controller's own clip plays again.
    bear->OverrideClip("idle", nullptr);
    app.Step();
    EXPECT_EQ(X(bear), 0);
}

TEST_F(AnimatorTest, ASubMachineRunsItsBehavioursBeforeItChoosesAState) {
    const Ref<Animator> bear = Make(R"(
        "parameters": [{"name": "Lot", "kind": "Int"}, {"name": "Go", "kind": "Trigger"}],
        "layers": [{"name": "Base",
            "states": [{"name": "Idle", "clip": "idle", "behaviours": [{"$type": "Farewell"}],
                        "transitions": [{"to": "Tricks", "when": [{"parameter": "Go"}]}]}],
            "machines": [{"name": "Tricks", "behaviours": [{"$type": "Draw", "lot": 2}], "start": "Dance",
                "states": [{"name": "Dance", "clip": "dance"}, {"name": "Bow", "clip": "bow"}],
                "entry": [{"to": "Bow", "when": [{"parameter": "Lot", "is": "Equal", "value": 2}]}]}]},
            {"name": "Top", "weight": 0, "states": [{"name": "Wave", "clip": "wave"}]}])");
    // One step does it all: leaving "Idle" sets the weight of layer 1 to 0.5, entering "Tricks"
    // sets "Lot" to 2, and then the entry condition picks "Bow" in place of the start state
    // "Dance".
    bear->SetTrigger("Go");
    app.Step();
    EXPECT_TRUE(bear->CurrentState().IsCalled("Base.Tricks.Bow"));
    EXPECT_EQ(bear->LayerWeight(1), 0.5f);
    // The upper layer pulls the 3 of the bow half way to the 1 of the wave: 3 + (1 - 3) * 0.5 = 2.
    EXPECT_EQ(X(bear), 2);  // a bow, half covered by a wave
}

TEST_F(AnimatorTest, AFloatBlendsClipsAndAnotherTurnsTimeBack) {
    const Ref<Animator> bear = Make(R"(
        "parameters": [{"name": "Lean", "kind": "Float"}, {"name": "Speed", "kind": "Float", "value": 1}],
        "layers": [{"name": "Base", "states": [
            {"name": "Lean", "blendParameter": "Lean", "blend": [{"clip": "idle", "at": -1}, {"clip": "dance", "at": 1}]},
            {"name": "Slide", "clip": "slide", "speedParameter": "Speed"}]}])");
    app.Step();
    // "Lean" begins at 0, the middle between -1 and 1, so x is the middle of 0 and 2.
    EXPECT_NEAR(X(bear), 1, 0.001f);
    bear->SetFloat("Lean", 0.5f);
    app.Step();
    // 0.5 lies three quarters of the way from -1 to 1, and 0.75 * 2 = 1.5.
    EXPECT_NEAR(X(bear), 1.5f, 0.001f);

    bear->Play("Slide");
    app.Run(0.5);
    EXPECT_NEAR(X(bear), 5, 0.01f);
    bear->SetFloat("Speed", -2);
    app.Run(0.3);
    // The time runs from 0.5 by -2 * 0.3 to -0.1, and as the clip loops this becomes 0.9, where x
    // is 9.
    EXPECT_NEAR(X(bear), 9, 0.01f);
    // The length counts in played seconds: a clip of one second at double speed takes 0.5,
    // whichever way it runs.
    EXPECT_NEAR(bear->CurrentState().length, 0.5f, 0.001f);
}

TEST_F(AnimatorTest, StartsAnewBehindItsObjectsRestAndPausesWithItself) {
    const Ref<Animator> bear = Make(waving);
    // Plays for 0.5 seconds, rests for 0.2 and returns the time of "Dance", or -1 if another state
    // is current by then. A result of 0.5 thus means that the rest was not counted.
    const auto timeAfter = [&](const std::function<void(bool)>& toggle) {
        bear->Play("Dance");
        app.Run(0.5);
        toggle(false);
        app.Run(0.2);
        toggle(true);
        return bear->CurrentState().IsCalled("Dance") ? bear->CurrentState().time : -1;
    };
    EXPECT_EQ(timeAfter([&](bool on) { bear->Object().SetActive(on); }), -1);
    bear->SetBool("Dance", true);  // else the dance would end by itself
    EXPECT_NEAR(timeAfter([&](bool on) { bear->SetEnabled(on); }), 0.5f, 0.001f);
    bear->SetKeepsState(true);
    EXPECT_NEAR(timeAfter([&](bool on) { bear->Object().SetActive(on); }), 0.5f, 0.001f);
}

TEST_F(AnimatorTest, AStateMayPutItsOwnObjectAway) {
    // The state is entered once without a blend and once with one shorter than a frame, since the
    // object may go away in either.
    for (const float seconds : {0.0f, 0.01f}) {
        // The text passes through fmt, so braces of the JSON are doubled and {0} is the blend
        // time, used in both transitions.
        const Ref<Animator> bear = Make(fmt::format(R"(
            "parameters": [{{"name": "Go", "kind": "Trigger"}}],
            "layers": [{{"name": "Base", "states": [
                {{"name": "Idle", "clip": "idle", "transitions": [{{"to": "Out", "when": [{{"parameter": "Go"}}], "seconds": {0}}}]}},
                {{"name": "Out", "clip": "wave", "behaviours": [{{"$type": "PutAway"}}],
                  "transitions": [{{"to": "Idle", "seconds": {0}}}]}}]}}])",
                                                    seconds));
        // The second round shows that the animator still works after it was put away in the middle
        // of an update.
        for (int round = 0; round < 2; ++round) {
            bear->SetTrigger("Go");
            app.Run(0.1);
            EXPECT_FALSE(bear->Object().IsActive());
            bear->Object().SetActive(true);
            // Switched on again, the animator is back in its first state before any step; the pose
            // follows with the step below.
            EXPECT_TRUE(bear->CurrentState().IsCalled("Idle"));
            app.Step();
            EXPECT_EQ(X(bear), 0);
        }
    }
}

TEST_F(AnimatorTest, AClipFromOutsideCoversTheStatesUntilItsPlayerGoes) {
    const Ref<Animator> bear = Make(waving);
    const Ref<Ears> player = app.World().Make("Player")->AddComponent<Ears>();
    bear->PlayClip(Clip("bow"), *player);
    app.Step();
    EXPECT_EQ(X(bear), 3);
    // A second clip of the same player takes the place of its first.
    bear->PlayClip(Clip("dance"), *player);
    app.Step();
    EXPECT_EQ(X(bear), 2);
    // The player stands for the right to cover the states: nothing stops the clip explicitly, it
    // ends because its player is gone.
    player->Destroy();
    app.Run(0.1);
    EXPECT_EQ(X(bear), 0);
}

TEST_F(AnimatorTest, WritesAfterTweensAndLeavesAFieldThatNoClipAnimates) {
    app.Put("turn.data",
            R"({"$type": "AnimationClip", "tracks": [{"field": "rotation", "keys": [[0, 90]]}]})");
    const Ref<Animator> bear = Make(R"("layers": [{"name": "Base", "states": [
        {"name": "Idle", "clip": "idle"}, {"name": "Turn", "clip": "turn"}]}])");
    MoveTo(bear->Place(), {8, 0}, {.seconds = 0.2f});
    app.Run(0.1);
    // The tween has moved the bear in the same frames, but the animator writes later and "Idle"
    // holds x at 0.
    EXPECT_EQ(X(bear), 0);
    bear->Play("Turn");
    app.Run(0.2);
    // "Turn" has no track for the position, so the tween's value stays and reaches its target.
    EXPECT_EQ(X(bear), 8);
    EXPECT_NEAR(bear->Place().EulerAngles().z, 90, 0.01f);
    bear->Play("Idle");
    app.Step();
    // "Idle" has no track for the rotation, yet the angle is back at the 0 it had before "Turn"
    // played.
    EXPECT_NEAR(bear->Place().EulerAngles().z, 0, 0.01f);
}

TEST_F(AnimatorTest, APlayerOfNamedClipsNeedsNoController) {
    app.Put("gate.template",
            R"({"name": "Gate", "components": [{"$type": "ClipPlayer", "clips": ["slide", "bow"]}]})");
    const Ref<ClipPlayer> gate = app.Copy("gate")->Find<ClipPlayer>();
    EXPECT_FALSE(gate->Play("dance"));
    EXPECT_TRUE(gate->Play("bow"));
    app.Run(1.1);
    EXPECT_FALSE(gate->IsPlaying());
    // The clip is over, but its last pose stays.
    EXPECT_EQ(gate->Place().LocalPosition(), Vector3(3, 0));
}

TEST_F(AnimatorTest, FaultsInClipsAndControllersTellTheNearestName) {
    // Returns the message of the failed load, or an empty text if the load succeeds, which no
    // expectation below accepts. The name "bad" is used again, so the second load must read the
    // new data.
    const auto errorOf = [&](const std::string& json) -> std::string {
        app.Put("bad.data", json);
        try {
            The<Assets>().Load("bad");
        } catch (const Error& error) {
            return error.what();
        }
        return "";
    };
    using testing::HasSubstr;
    EXPECT_THAT(errorOf(R"({"$type": "AnimationClip", "tracks": [{"field": "positoin", "keys": [[0, 1]]}]})"),
                HasSubstr("did you mean 'position'?"));
    // A wrong target is found while loading, not when the transition would be taken.
    EXPECT_THAT(errorOf(R"({"$type": "AnimatorController", "layers": [{"name": "Base", "states": [
                    {"name": "Idle", "transitions": [{"to": "Wvae"}]}, {"name": "Wave"}]}]})"),
                HasSubstr("did you mean 'Wave'?"));
}

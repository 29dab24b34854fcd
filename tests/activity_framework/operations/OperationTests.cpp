/*
 * Plays operations, the building blocks that scenes are scripted with, and checks their order,
 * their failures and what cancelling does to them. An operation is written as JSON, put on the
 * object Stage and started either by Play, which gives back the words said, or by Begin, which
 * gives back a task that can be watched and cancelled. The helpers here compose such JSON; the
 * words end up in the shared story. Other cases cover the state machine, the variables and the
 * components that start operations on a click, in a loop or at an object's end.
 */
#include "activity_framework/Stage.h"
#include "activity_framework/operations/OperationStateMachine.h"
#include "activity_framework/variables/Variables.h"
#include "platform/ui/Button.h"

namespace {

class OperationTest : public StageTest {};

constexpr const char* a = R"({"$type": "Say", "word": "a"})";
constexpr const char* b = R"({"$type": "Say", "word": "b"})";
// Speaks three frames after it was started, so it shows who waits for whom.
constexpr const char* lateC = R"({"$type": "SayLater", "word": "c", "frames": 3})";
constexpr const char* stumble = R"({"$type": "Stumble"})";

// Steps are put in as they are, so "null" is allowed and leaves an empty entry in the group.
std::string Group(const std::string& kind, const std::vector<std::string>& steps) {
    return fmt::format(R"({{"$type": "{}Operation", "_subOperations": [{}]}})", kind, fmt::join(steps, ", "));
}

}  // namespace

TEST_F(OperationTest, GroupsPlayTheirStepsInTurnOrAtOnce) {
    EXPECT_EQ(Play(Group("Sequential", {a, lateC, b})), "acb");
    // All three start together: a and b speak at once, c three frames later.
    EXPECT_EQ(Play(Group("Parallel", {a, lateC, b})), "abc");
    EXPECT_EQ(Play(Group("Sequential", {})), "");
}

TEST_F(OperationTest, TheFirstFailureEndsAGroup) {
    Set(Stage(Group("Sequential", {a, stumble, b})));
    EXPECT_EQ(FailureOf<StateError>(app, Begin()), "stumbled");
    EXPECT_EQ(story, "a");

    Set(Stage(Group("Parallel", {lateC, stumble, b})));
    FailureOf<StateError>(app, Begin());
    // Time for c, which was started before the failure. The b behind it was never started, or it
    // would be heard too.
    app.Run(0.1);
    EXPECT_EQ(story, "ac") << "those that have begun play on";

    Set(Stage(Group("Sequential", {a, "null", b})));
    FailureOf<NullReferenceError>(app, Begin());
}

TEST_F(OperationTest, ASwitchTakesTheFirstThatFits) {
    // The provider counts up by one with each run. At the maximum it goes back to 0 if resets is
    // set, otherwise it stays there. The second entry for 2 would fail if it were ever taken, and
    // the one for 3 has no operation and is silent.
    const auto counting = [](int start, int max, bool resets) {
        return fmt::format(
            R"({{"$type": "SwitchOperation",
                "_valueProvider": {{"$type": "IncrementalSwitchValueProvider", "_startValue": {}, "_maxValue": {},
                                    "_reset": {}}},
                "_defaultSwitch": {{"operation": {{"$type": "Say", "word": "-"}}}},
                "_switches": [{{"value": 0, "operation": {{"$type": "Say", "word": "0"}}}},
                              {{"value": 2, "operation": {{"$type": "Say", "word": "2"}}}},
                              {{"value": 2, "operation": {{"$type": "Stumble"}}}},
                              {{"value": 3}}]}})",
            start, max, resets);
    };
    const auto rounds = [&](const std::string& operation) {
        std::string heard = Play(operation);
        // The same scene is used for all seven runs, as the provider has to remember its count.
        for (int i = 0; i < 6; ++i) heard += PlayAgain();
        return heard;
    };
    // The values 4 and 1 have no entry and fall to the default, the dash; 3 is heard as nothing.
    EXPECT_EQ(rounds(counting(2, 4, true)), "2-0-2") << "2 3 4 0 1 2 3";
    EXPECT_EQ(rounds(counting(2, 4, false)), "2-----") << "2 3 4 4 4 4 4";
}

// When a run is cancelled while it waits.
TEST_F(OperationTest, EachKindHasItsWayToEndWhenItIsCancelled) {
    const std::string infinity = R"({"$type": "InfinityOperation"})";
    const std::string delay = R"({"$type": "DelayOperation", "_delay": 5})";
    struct Case {
        std::string operation;
        TaskStatus end;
        std::string heard;
    };
    // Waiting forever can only end by cancelling, so for InfinityOperation this is the regular end
    // and the steps behind it play. A delay or a condition hands the cancellation on, and the
    // group stops with it. CancellableOperation takes it in and completes.
    const Case cases[] = {
        {infinity, TaskStatus::Completed, ""},
        {delay, TaskStatus::Cancelled, ""},
        {R"({"$type": "WaitForConditionOperation", "_condition": {"$type": "ManualCondition"}})",
         TaskStatus::Cancelled, ""},
        {R"({"$type": "CancellableOperation", "_operation": )" + delay + "}", TaskStatus::Completed, ""},
        {Group("Sequential", {infinity, a, b}), TaskStatus::Completed, "ab"},
        {Group("Sequential", {delay, a}), TaskStatus::Cancelled, ""},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.operation);
        Set(Stage(each.operation));
        const CancellationSource source;
        const Task<> run = Begin(source.Token());
        // The run must already be waiting when it is cancelled.
        app.Run(0.1);
        EXPECT_FALSE(run.IsDone());
        source.Cancel();
        app.Run(0.1);
        EXPECT_EQ(run.Status(), each.end);
        // Emptied here, so that the next case starts without these words.
        EXPECT_EQ(std::exchange(story, {}), each.heard);
    }
}

TEST_F(OperationTest, AnotherOperationCancelsWithoutAFailure) {
    // The $name makes the operation reachable from other objects, here as Stage#nap.
    Set(Stage(R"({"$type": "CancellableOperation", "$name": "nap",
                  "_operation": {"$type": "DelayOperation", "_delay": 5}})") +
        R"(, {"name": "Clock", "components": [{"$type": "CancelOperation", "_operation": "Stage#nap"}]})");
    const Task<> nap = Begin();
    app.Step();
    OutcomeOf(app, SafeExecute(app.Find("Clock")->Find<Operation>(), {}));
    app.Step();
    // Completed, not Cancelled: whoever waits for the nap goes on as if it had ended by itself.
    EXPECT_EQ(nap.Status(), TaskStatus::Completed);
}

TEST_F(OperationTest, WhoStartsAnOperationGoesOnWhateverBecomesOfIt) {
    app.Expect("stumbled");
    // The failure inside InstantOperation is logged and does not reach the group, so a is still
    // heard.
    EXPECT_EQ(Play(Group("Sequential",
                         {R"({"$type": "InstantOperation", "_operation": {"$type": "Stumble"}})", a})),
              "a");
    app.Expect("would start itself");
    // Without an operation to execute it reports the error and ends, instead of calling itself
    // without end.
    Play(R"({"$type": "ExecuteOperationOperation"})");
}

// The waits too, and whatever holds others.
TEST_F(OperationTest, WhatStartsAtTheEndOfAnObjectIsPlayedToItsEnd) {
    // This pair, heard as cb, is wrapped in each kind of holder below, and its wait of three
    // frames shows whether the holder is cut off.
    const std::string within = Group("Sequential", {lateC, b});
    const std::string started = R"({"$type": "InstantOperation", "_operation": )" + within + "}";
    const std::string cancellable = R"({"$type": "CancellableOperation", "_operation": )" + within + "}";
    // The manual condition is not met, so its negation is and the true branch is taken.
    const std::string branch = R"({"$type": "BranchOperation", "_condition": {"$type": "NotCondition",
        "_condition": {"$type": "ManualCondition"}}, "_trueOperation": )" +
                               within + "}";
    // With a _max of 0 only 0 can come up, which makes the choice certain.
    const std::string choice = R"({"$type": "SwitchOperation", "_valueProvider":
        {"$type": "RandomSwitchValueProvider", "_max": 0}, "_switches": [{"value": 0, "operation": )" +
                               within + "}]}";
    Set(R"({"name": "Candle", "components": [{"$type": "DoOnDestroy", "_onDestroyOperations": )" +
        Group("Sequential", {a, lateC, within, cancellable, branch, choice, started}) + "}]}");
    // The sequence starts here and has six waits ahead, all of which outlast the object.
    app.Find("Candle")->Destroy();
    app.Run(0.5);
    EXPECT_FALSE(app.Find("Candle"));
    // First a and c, then cb five times: bare, cancellable, branch, choice and started.
    EXPECT_EQ(story, "accbcbcbcbcb");
}

TEST_F(OperationTest, AMachineLeavesOneStateBeforeItEntersTheNext) {
    const auto state = [](const std::string& name, const std::string& in, const std::string& out) {
        return fmt::format(R"({{"$type": "OperationsState", "_stateName": "{}",
            "_enterStateOperations": {{"$type": "SayLater", "word": "{}"}},
            "_exitStateOperations": {{"$type": "Say", "word": "{}"}}}})",
                           name, in, out);
    };
    // Two states are called Awake. The first one counts, so no x may ever be heard.
    Set(R"({"name": "Hen", "components": [{"$type": "OperationStateMachine", "_states": [)" +
        state("Asleep", "z", "!") + ", " + state("Awake", "c", ".") + ", " + state("Awake", "x", "x") +
        "]}]}");
    const auto hen = app.World().Find<Operations::OperationStateMachines::OperationStateMachine>();
    const auto go = [&](const std::string& to) {
        OutcomeOf(app, hen->SwitchState(to));
        return std::exchange(story, {});
    };
    EXPECT_EQ(go("Asleep"), "z");
    // Switching to the current state neither leaves nor enters it.
    EXPECT_EQ(go("Asleep"), "");
    EXPECT_EQ(go("Awake"), "!c");
    app.Expect("State Machine doesn't contains state Cooked");
    // An unknown state is reported and the current one is kept: the full stop below is the exit of
    // Awake.
    EXPECT_EQ(go("Cooked"), "");

    const Task<> first = hen->SwitchState("Asleep");  // still entering when the next one comes
    OutcomeOf(app, hen->SwitchState("Awake"));
    EXPECT_TRUE(first.IsDone());
    // Leaving does not wait for the entering to be over: Awake says its full stop, Asleep its
    // exclamation mark while its z is still on the way, then z and c follow.
    EXPECT_EQ(story, ".!zc");
}

TEST_F(OperationTest, VariablesAreFoundByNameInTheirContainer) {
    // Expected before the scene is set, because the container collects its variables while the
    // scene starts.
    app.Expect("Variable Name Already exists: score");
    Set(R"({"name": "Score", "components": [{"$type": "VariablesContainer"}], "children": [
               {"name": "First", "components": [{"$type": "IntVariable", "_name": "score", "_value": 2147483647}]},
               {"name": "Second", "components": [{"$type": "IntVariable", "_name": "score"}]},
               {"name": "Asleep", "active": false, "components": [{"$type": "BoolVariable", "_name": "won"}]},
               {"name": "Finale", "components": [
                   {"$type": "OperationVariable", "_name": "finale", "_variable": {"$type": "Say", "word": "a"}}]}]},)" +
        Stage(
            R"({"$type": "ExecuteVariableOperation", "_variableName": "finale", "_variablesContainer": "Score"})"));
    EXPECT_EQ(PlayAgain(), "a");

    const auto container = app.World().Find<Variables::VariablesContainer>();
    const auto score = container->TryGetVariable("score");
    // The first score is the one that is kept, and its largest int wraps round to the smallest
    // instead of failing.
    EXPECT_EQ(score.As<Variables::IntVariable>()->Increase(), INT32_MIN);
    EXPECT_THROW(score->SetAny(std::string("many")), ArgumentError);
    // A number can't be empty, whereas the operation variable below accepts it and then has no
    // value.
    EXPECT_THROW(score->SetAny({}), NullReferenceError);
    container->TryGetVariable("finale")->SetAny({});
    EXPECT_FALSE(container->GetVariableValue("finale").has_value());
    // The variable won sits on an inactive object and is therefore not collected.
    app.Expect("Variable doesn't exist: won");
    EXPECT_FALSE(container->GetVariable("won"));
}

TEST_F(OperationTest, AButtonPlaysOneRunAtATimeAndGoesOnAfterAFailure) {
    Set(R"({"name": "Bell", "components": [{"$type": "Button"},
        {"$type": "DoOnClick", "_onClickOperation": )" +
        Group("Sequential", {lateC, stumble}) + "}]}");
    const auto bell = app.World().Find<Button>();
    app.Expect("stumbled");
    app.Expect("stumbled");
    for (int round = 0; round < 2; ++round) {
        bell->Click();
        // The first run still waits for c, so this click is dropped. Each round gives one c and
        // one failure, and the failure does not block the next round.
        bell->Click();
        app.Run(0.2);
    }
    EXPECT_EQ(story, "cc");
}

TEST_F(OperationTest, ALoopMakesOnePassMoreThanItCounts) {
    Set(R"({"name": "Clock", "components": [{"$type": "DoLoop", "_loopCount": 2, "_operation": )" +
        std::string(lateC) + "}]}");
    app.Run(0.5);
    EXPECT_EQ(story, "ccc");

    story.clear();
    // The operation a takes no time, so a loop without a pause between its passes would never give
    // the frame back.
    Set(R"({"name": "Clock", "components": [{"$type": "DoLoop", "_isInfiniteLoop": true, "_operation": )" +
        std::string(a) + "}]}");
    app.Step();
    app.Step();
    EXPECT_LE(story.size(), 4u) << "an endless loop takes a frame for each pass";
}

/*
 * Checks the timers that notice when nobody is doing anything, and the tracker that measures how
 * long a session lasts. Time is moved forward by hand: the fixture steps the app and ticks the
 * handler together, other tests tick their timer directly or let the clock sleep. The expected
 * values are therefore exact moments and counts, with small margins where a frame may fall on
 * either side.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "presentation/utils/ActionBasedInactivityHandler.h"
#include "presentation/utils/ActionTimer.h"
#include "presentation/utils/InactivityHandler.h"
#include "presentation/utils/InactivityTimeout.h"
#include "presentation/utils/SessionTimeTracker.h"
#include "support/Fingers.h"
#include "support/TestApp.h"

using namespace Fenn::Utils;
using namespace Fenn::Utils::Inactivity;

namespace {

struct InactivityTest : testing::Test {
    InactivityTest() {
        handler->OnInactivity().Add([this] { ++prompts; });
    }

    void Play(double seconds) {
        // The small tolerance keeps rounding errors in the repeated subtraction from adding one
        // more frame.
        for (double left = seconds; left > 1e-6; left -= TestApp::frame) {
            app.Step();
            handler->Tick();
        }
    }

    TestApp app;
    Fingers fingers{app};
    std::shared_ptr<InactivityHandler> handler = std::make_shared<InactivityHandler>(10);
    int prompts = 0;
};

}  // namespace

TEST_F(InactivityTest, AnIdleChildIsPromptedLessAndLess) {
    std::vector<int> times;
    const double start = The<Clock>().Now();
    handler->OnInactivity().Add([&] { times.push_back(int(The<Clock>().Now() - start)); });
    Play(300);
    // The wait doubles after each prompt: 10, then 20, then 40 seconds, which gives 10, 30 and 70.
    // After the third prompt the handler stays silent for the rest of the 300 seconds, until a
    // touch brings back the wait of 10.
    EXPECT_THAT(times, testing::ElementsAre(10, 30, 70));
    fingers.Press(Vector2(100, 100));
    Play(0.1);
    fingers.Lift();
    Play(10.1);
    EXPECT_EQ(prompts, 4);
}

TEST_F(InactivityTest, AFingerThatMovesIsActivityAndOneThatRestsIsNot) {
    fingers.Press(Vector2(100, 100));
    for (int i = 1; i <= 100; ++i) {
        // The first move goes to 130, so each pass really changes the position. Together they last
        // 20 seconds, twice the limit, without a prompt. The finger is not lifted afterwards, so
        // the prompt that follows comes while it rests on the screen.
        fingers.Move(Vector2(i % 2 ? 130 : 100, 100));
        Play(0.2);
    }
    Play(9.9);
    EXPECT_EQ(prompts, 0);
    Play(0.5);
    EXPECT_EQ(prompts, 1);
}

TEST_F(InactivityTest, ALongPauseEndsWithAPromptAndANewStartDoesNot) {
    handler->DelayForSeconds(30);
    Play(29.9);
    EXPECT_EQ(prompts, 0);
    Play(0.2);
    EXPECT_EQ(prompts, 1);
    handler->Stop();
    Play(30);
    handler->Start();
    Play(9.9);
    EXPECT_EQ(prompts, 1);
}

TEST(InactivityTimeoutTest, RaisesItsEventInAScene) {
    TestApp app;
    // The scene gives no duration, so the component's default is what is measured here: it lies
    // between 4.9 and 5.1 seconds.
    app.Put("room.scene", R"({"objects": [{"name": "Sign"}, {"name": "Idle", "components": [
        {"$type": "InactivityTimeout", "onInactivityTimeout": [{"on": "Sign", "call": "SetActive", "with": false}]}]}]})");
    app.Open("room");
    app.Run(4.9);
    EXPECT_TRUE(app.Find("Sign")->IsActive());
    app.Run(0.2);
    EXPECT_FALSE(app.Find("Sign")->IsActive());
}

TEST(ActionTimerTest, ActsOnceUnlessItIsHeldBack) {
    int ticks = 0, actions = 0;
    bool isHeldBack = false;
    Timers::ActionTimer timer([&] { return isHeldBack; }, [&] { ++actions; }, 3);
    const auto ticksToAction = [&] {
        timer.Start();
        for (ticks = 0; ticks < 9;) {
            // Holding back starts the count again instead of pausing it. The first tick counts 1,
            // the second is held back and clears it, and ticks 3, 4 and 5 make up the 3 seconds. A
            // mere pause would have acted on tick 4.
            isHeldBack = ++ticks == 2;
            const int before = actions;
            timer.Tick(1);
            if (actions > before) return ticks;
        }
        return 0;
    };
    timer.Tick(5);
    EXPECT_EQ(actions, 0);
    EXPECT_EQ(ticksToAction(), 5);
    timer.Tick(5);
    EXPECT_EQ(actions, 1);
    EXPECT_EQ(ticksToAction(), 5);
}

TEST(ActionBasedInactivityHandlerTest, WaitsForItsActionAndGoesOnAfterAStop) {
    TestApp app;
    std::vector<CompletionSource<>> prompts;
    const auto handler = std::make_shared<ActionBasedInactivityHandler>(
        [] { return false; }, [&] { return prompts.emplace_back().Result(); }, 1.0f);
    handler->Start();
    // The first tick reaches the limit of 1 second, and the other three bring nothing because the
    // task of that prompt is still pending.
    for (int i = 0; i < 4; ++i) handler->Tick(1);
    EXPECT_EQ(prompts.size(), 1u);
    handler->Stop();
    prompts[0].Complete();
    // Ticks count again once the prompt is complete, without another Start. The wait has doubled
    // to 2 seconds, so it takes two of them.
    handler->Tick(1);
    EXPECT_EQ(prompts.size(), 1u);  // it is more patient now
    handler->Tick(1);
    EXPECT_EQ(prompts.size(), 2u);

    app.Expect("no voice");
    prompts[1].Fail(Error("no voice"));
    handler->Tick(1);
    EXPECT_EQ(prompts.size(), 2u);
}

TEST(ActionBasedInactivityHandlerTest, ATouchIsNotAnsweredWithAPrompt) {
    TestApp app;
    Fingers fingers(app);
    int prompts = 0;
    const auto handler = std::make_shared<ActionBasedInactivityHandler>(
        [] { return false; }, [&] { return ++prompts, Task<>(); }, 10.0f);
    handler->Start();
    for (int i = 0; i < 100; ++i) handler->Tick(1);
    EXPECT_EQ(prompts, 3);
    fingers.Press(Vector2(100, 100));
    app.Step();
    for (int i = 0; i < 9; ++i) handler->Tick(1);
    EXPECT_EQ(prompts, 3);
    handler->Tick(1);
    EXPECT_EQ(prompts, 4);
}

TEST(SessionTimeTrackerTest, ALongAbsenceBeginsANewSession) {
    TestApp app;
    SessionTimeTracker tracker(300);
    int resets = 0;
    tracker.OnSessionReset().Add([&] { ++resets; });
    const auto leaveFor = [&](double seconds) {
        tracker.HandleApplicationFocusChange(false);
        The<Clock>().Sleep(seconds);
        tracker.HandleApplicationFocusChange(true);
    };
    The<Clock>().Sleep(60);
    // An absence of exactly the limit keeps the session, and the 300 seconds away are not counted
    // as active time. Half a second more resets it, and the active time then starts from zero at
    // the return.
    leaveFor(300);
    EXPECT_EQ(resets, 0);
    EXPECT_DOUBLE_EQ(tracker.ActiveSessionTime(), 60);
    leaveFor(300.5);
    EXPECT_EQ(resets, 1);
    The<Clock>().Sleep(600);
    EXPECT_DOUBLE_EQ(tracker.ActiveSessionTime(), 600);
}

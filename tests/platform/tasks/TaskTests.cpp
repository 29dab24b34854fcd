/*
 * Checks in which order tasks, waits and cancellations resume whoever waits for them. Most tests
 * start small coroutines that leave one character each in a shared string, so the order of events
 * can be read from a single comparison. Completing a source resumes its waiters inside the call,
 * whereas a cancellation reaches them when the app takes its next step. Other tests count the
 * owners of a shared pointer to see that abandoned coroutines are destroyed together with what
 * they hold.
 */
#include <gtest/gtest.h>

#include "platform/base/Errors.h"
#include "platform/tasks/Routine.h"
#include "platform/tasks/Waits.h"
#include "support/TestApp.h"

namespace {

struct TaskTest : testing::Test {
    TestApp app;
    std::string story;
};

// Waits for a task and writes down how it ended: the letter for success, '-' for a cancellation
// and '!' for another failure. The string comes as a pointer that is copied into the coroutine, so
// the string must outlive the wait.
Task<> Tell(std::string* story, char letter, Task<> after) {
    try {
        co_await after;
        *story += letter;
    } catch (const OperationCancelled&) {
        *story += '-';
    } catch (const std::exception&) {
        *story += '!';
    }
}

// With a token that is already cancelled, the first wait throws at once, without waiting for a
// frame.
Task<> WaitFrames(int count, CancellationToken token = {}) {
    for (int i = 0; i < count; ++i) co_await NextFrame(token);
}

}  // namespace

TEST_F(TaskTest, RunsAtOnceAndResumesItsWaitersOnTheSpotInOrder) {
    const CompletionSource<> done;
    Detach(Tell(&story, 'a', done.Result()));
    Detach(Tell(&story, 'b', done.Result()));
    story += '.';
    done.Complete();
    // The source has completed, so this waiter does not suspend and writes its letter before
    // Detach returns.
    Detach(Tell(&story, 'c', done.Result()));
    EXPECT_EQ(story, ".abc");
}

TEST_F(TaskTest, TheFirstOutcomeWinsAndACancellationIsLearntAtTheNextTurn) {
    const CompletionSource<> first, second;
    Detach(Tell(&story, 'a', first.Result()));
    Detach(Tell(&story, 'b', second.Result()));
    first.Cancel();
    // A source keeps its first outcome. This call and the later Cancel of the second source are
    // ignored without an error.
    first.Complete();
    second.Complete();
    second.Cancel();
    // The completion was heard at once, but the waiter of the cancelled source has heard nothing
    // yet, although its status is already Cancelled. Its '-' comes with the next step.
    EXPECT_EQ(story, "b");
    EXPECT_EQ(first.Result().Status(), TaskStatus::Cancelled);
    app.Step();
    EXPECT_EQ(story, "b-");
}

TEST_F(TaskTest, CancelledWaitsEndInTheirTurnNeverInsideTheCall) {
    CancellationSource source;
    Detach(Tell(&story, 'a', WaitFrames(5, source.Token())));
    Detach(Tell(&story, 'b', AsTask(Delay(100, source.Token()))));
    Detach(Tell(&story, 'c', AsTask(EndOfFrame(source.Token()))));
    source.Cancel();
    EXPECT_EQ(story, "");
    app.Step();
    EXPECT_EQ(story, "---");
    Detach(Tell(&story, 'd', WaitFrames(1, source.Token())));
    EXPECT_EQ(story, "----");
}

TEST_F(TaskTest, AWaiterMayDestroyTheOneWhoCompletes) {
    struct Kettle {
        CompletionSource<> boiled;
    };
    auto kettle = std::make_unique<Kettle>();
    // The lambda captures nothing and takes pointers instead: captures live in the lambda object
    // and not in the coroutine, so they could be gone when it resumes.
    const auto drink = [](std::unique_ptr<Kettle>* kettle, std::string* story) -> Task<> {
        co_await (*kettle)->boiled.Result();
        *kettle = nullptr;
        *story += 'a';
    };
    Detach(drink(&kettle, &story));
    Detach(Tell(&story, 'b', kettle->boiled.Result()));
    // The first waiter destroys the kettle, and the source in it, while this call is still
    // running. The call must still reach the second waiter, so it may not depend on the source
    // object after resuming somebody.
    kettle->boiled.Complete();
    EXPECT_EQ(story, "ab");
}

TEST_F(TaskTest, DelaysGoByTheirClock) {
    The<Clock>().SetTimeScale(0);
    Detach(Tell(&story, 's', AsTask(Delay(0.5))));
    Detach(Tell(&story, 'u', AsTask(Delay(0.5, {}, TimeKind::Unscaled))));
    // The clock stands still for scaled time, so after a whole second only the unscaled delay has
    // ended.
    app.Run(1);
    EXPECT_EQ(story, "u");
    The<Clock>().SetTimeScale(1);
    app.Run(0.5);
    EXPECT_EQ(story, "us");

    Detach(Tell(&story, 'r', AsTask(Delay(60, {}, TimeKind::Real))));
    // Sixty seconds pass without any frames. The real delay counts them, and its waiter is resumed
    // in the following step.
    The<Clock>().Sleep(60);
    app.Step();
    EXPECT_EQ(story, "usr");
}

TEST_F(TaskTest, PhysicsWaitsMayEndSeveralTimesAFrame) {
    int steps = 0;
    const auto count = [](int* total) -> Task<> {
        while (true) {
            co_await NextPhysicsStep();
            ++*total;
        }
    };
    Detach(count(&steps));
    app.Step(0.1);
    // A single frame of 0.1 s contains five physics steps, and the coroutine is resumed in each of
    // them.
    EXPECT_EQ(steps, 5);
}

TEST_F(TaskTest, AllEndWithTheFirstFailureAndAnyWithTheFirstEnd) {
    const CompletionSource<> slow, bad;
    Detach(Tell(&story, 'a', WhenAll(slow.Result(), bad.Result())));
    bad.Fail(Error("spilt"));
    // The failure arrives although the other task is still pending. WhenAll does not wait for the
    // rest.
    EXPECT_EQ(story, "!");

    // The tasks with index 1 and 2 end in the same frame, and the earlier one must win.
    const Task<size_t> any = WhenAny({WaitFrames(3), WaitFrames(1), WaitFrames(1)});
    app.Step();
    const auto expectSecond = [](Task<size_t> winner) -> Task<> { EXPECT_EQ(co_await winner, 1u); };
    // IsDone proves that the comparison in the coroutine has really run. Had there been no winner
    // yet, it would still be suspended and would have checked nothing.
    EXPECT_TRUE(expectSecond(any).IsDone());
    app.Run(1);
}

TEST_F(TaskTest, AFailureThatNobodySeesIsLoggedOnce) {
    app.Expect("the kite tore");
    const auto fail = []() -> Task<> {
        co_await NextFrame();
        throw Error("the kite tore");
    };
    Detach(fail());
    Ignore(fail());
    app.Step();
}

TEST_F(TaskTest, WhoeverWaitsForASourceThatHasGoneIsTakenDown) {
    const auto kept = std::make_shared<int>();
    // The unnamed pointer is there to be counted: parameters are copied into the coroutine, so
    // use_count tells how many of these coroutines still exist.
    const auto wait = [](std::shared_ptr<int>, Task<> task, std::string* text) -> Task<> {
        co_await task;
        *text += "never";
    };
    {
        const CompletionSource<> source;
        Detach(wait(kept, source.Result(), &story));
        Detach(wait(kept, AsTask(Delay(99)), &story));
        EXPECT_EQ(kept.use_count(), 3);
    }
    // With its source gone, the first waiter can never be resumed. It is destroyed without an
    // exception or another line of its body being run. The waiter for the delay stays until the
    // app quits.
    EXPECT_EQ(kept.use_count(), 2);
    app.Quit();
    EXPECT_EQ(kept.use_count(), 1);
    EXPECT_EQ(story, "");
}

TEST_F(TaskTest, WhoeverIsTakenDownInAPacedLoopOrInALineLeavesNothingBehind) {
    const auto kept = std::make_shared<int>();
    const auto paced = [](std::shared_ptr<int>, Task<> end, std::string* text) -> Task<> {
        FramePace pace;
        while (!end.IsDone()) {
            *text += '.';
            co_await pace.Next();
        }
    };
    const auto queued = [](std::shared_ptr<int>, Semaphore* gate) -> Task<> { co_await gate->Enter(); };
    {
        Semaphore gate(0);
        Detach(queued(kept, &gate));
        const CompletionSource<> end;
        Detach(paced(kept, end.Result(), &story));
        app.Step();
        app.Step();
        // One dot is written at the start, before the first wait, and one in each of the two
        // steps.
        EXPECT_EQ(story, "...");
        EXPECT_EQ(kept.use_count(), 3);
    }
    EXPECT_EQ(kept.use_count(), 2);
    app.Quit();
    EXPECT_EQ(kept.use_count(), 1);
}

// The first takes the only place and the other two queue up. The second has been cancelled but
// learns it only at the next step, so it still stands in line when the place is passed on, and
// Leave must skip it in favour of the third.
TEST_F(TaskTest, ASemaphoreLetsInOneByOneAndPassesOverThoseWhoLeft) {
    Semaphore gate(1);
    CancellationSource impatient;
    const auto pass = [](Semaphore* semaphore, std::string* text, char letter,
                         CancellationToken token) -> Task<> {
        co_await semaphore->Enter(token);
        *text += letter;
    };
    Detach(pass(&gate, &story, 'a', {}));
    Detach(pass(&gate, &story, 'b', impatient.Token()));
    Detach(pass(&gate, &story, 'c', {}));
    impatient.Cancel();
    gate.Leave();
    gate.Leave();
    EXPECT_EQ(story, "ac");
    app.Step();
}

TEST(Cancellation, LinkedSourcesFollowAndLetGo) {
    TestApp app;
    CancellationSource parent;
    int calls = 0;
    {
        CancellationSource child{parent.Token()};
        const auto registration = child.Token().Register([&] { ++calls; });
        const auto dropped = child.Token().Register([&] { calls += 100; });
        parent.Cancel();
        EXPECT_TRUE(child.IsCancelled());
    }
    // Cancelling the parent runs the child's callbacks inside the call. Both registrations are
    // still held at that moment, so 1 and 100 are added.
    EXPECT_EQ(calls, 101);

    CancellationSource late;
    late.CancelAfter(1);
    // Disarm takes back the timer, so this source is not cancelled when the time runs out, unlike
    // the other one with the same delay.
    late.Disarm();
    CancellationSource timed;
    timed.CancelAfter(1);
    app.Run(1.1);
    EXPECT_TRUE(timed.IsCancelled());
    EXPECT_FALSE(late.IsCancelled());
}

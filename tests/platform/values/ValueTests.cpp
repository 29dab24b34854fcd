#include <gtest/gtest.h>

#include "platform/values/ObservableValue.h"
#include "platform/values/Pool.h"
#include "platform/values/Timer.h"
#include "support/TestApp.h"

TEST(ObservableValueTest, TellsThePresentValueThenOnlyChanges) {
    TestApp app;
    const Ref<SceneObject> watcher = app.World().Make("Watcher");
    ObservableValue<int> stars(1);
    std::vector<int> seen;
    stars.Watch(watcher.Get(), [&](int value) { seen.push_back(value); });
    stars.Set(1);
    stars.Set(2);
    stars.Complete();
    stars.Set(3);
    EXPECT_EQ(seen, (std::vector{1, 2}));
}

TEST(TimerTest, TicksOnUnscaledTimeAndBeginsAnewWhenRestarted) {
    TestApp app;
    The<Clock>().SetTimeScale(0);
    int ticks = 0;
    Timer timer;
    timer.Ticked().Add([&] { ++ticks; });
    timer.Start(1);
    app.Run(0.9);
    timer.Start(1);
    app.Run(0.9);
    EXPECT_EQ(ticks, 0);
    app.Run(1.5);
    EXPECT_EQ(ticks, 2);
    timer = Timer();
    app.Run(5);
    EXPECT_EQ(ticks, 2);
}

TEST(QuietBatchesTest, CloseOnceNothingHasComeForAWhile) {
    TestApp app;
    std::vector<std::vector<int>> batches;
    QuietBatches<int> events(1);
    events.Closed().Add([&](const std::vector<int>& batch) { batches.push_back(batch); });
    events.Add(1);
    app.Run(0.8);
    events.Add(2);
    app.Run(0.8);
    EXPECT_TRUE(batches.empty());
    app.Run(5);
    EXPECT_EQ(batches, (std::vector<std::vector<int>>{{1, 2}}));
}

TEST(PoolTest, GivesTheLastReturnedFirstAndRefusesADoubleReturn) {
    TestApp app;
    int made = 0, destroyed = 0;
    Pool<int> pool({.make = [&] { return ++made; }, .destroy = [&](int&) { ++destroyed; }, .mostIdle = 2});
    for (int i = 0; i < 3; ++i) pool.Take();
    pool.Return(1);
    pool.Return(2);
    app.Expect("returned to its pool already");
    pool.Return(2);
    pool.Return(3);
    EXPECT_EQ(destroyed, 1);
    EXPECT_EQ(pool.Take(), 2);
    EXPECT_EQ(pool.CountAll(), 2u);
    EXPECT_EQ(pool.CountActive(), 1u);
}

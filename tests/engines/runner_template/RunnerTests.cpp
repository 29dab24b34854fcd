/*
 * Steers a runner between three lanes, lets it pick things up and hit obstacles, and checks how
 * goals are drawn and quantities split. SetOut writes templates and scene as JSON text, opens the
 * scene and fills player and collector, so the scene tests call it first. Touches go in through
 * fingers, and time passes through app. Results are read from positions, logged messages and
 * story, where the Say operations leave their words. The last two tests call plain functions and
 * need no scene.
 */
#include "activity_framework/Playground.h"
#include "activity_framework/Stage.h"
#include "activity_framework/misc/ItemId.h"
#include "engines/runner_template/ItemSpawner.h"
#include "engines/runner_template/PlayerMovement.h"
#include "engines/runner_template/RandomGoal.h"
#include "support/Fingers.h"

using namespace Olm_Core::Templates::Runner;
using Misc::ItemName;
using testing::Each;
using testing::ElementsAre;
using testing::UnorderedElementsAre;

namespace {

using Goal = ItemCollector::CollectionGoal;

// A runner at x = -4 with three lanes, and a level that moves at 4 units a second.
class RunnerTest : public StageTest {
protected:
    // The argument is pasted in behind the last field of the ItemSpawner, so it has to start with
    // a comma. The Spawner object is inactive in the scene, and nothing comes until a test
    // switches it on.
    void SetOut(const std::string& spawner = {}) {
        std::string things;
        for (const char* name : {"a", "b", "x"}) {
            app.Put(name + std::string(".template"), fmt::format(R"({{"name": "{}", "components": [
                {{"$type": "ItemName"}}, {{"$type": "CircleCollider", "trigger": true}}, {{"$type": "SpriteRenderer"}},
                {{"$type": "CollectableItem", "_collectOperation": {{"$type": "ReturnToPoolOperation"}}}},
                {{"$type": "Olm_Core.Templates.Runner.ObjectScroll", "_scrollSpeed": 1, "_useCurrentXAsFinish": false, "_finishX": -9,
                  "_resetWhenFinished": false, "_finishOperation": {{"$type": "ReturnToPoolOperation"}}}}]}})",
                                                                 name));
            things += fmt::format(R"({}{{"id": "{}", "gameplayTemplate": "{}"}})", things.empty() ? "" : ", ",
                                  name, name);
        }
        app.Put("drift.template", R"({"name": "drift", "components": [
            {"$type": "CircleCollider", "trigger": true}, {"$type": "Obstacle", "_hitOperation": {"$type": "Say", "word": "poof "}}]})");
        std::string lanes;
        // Lane i lies at y = 2i - 2, so the lanes are centred on -2, 0 and 2. With colliders 2
        // high they cover -3 to 3 without a gap, as Steering does.
        for (int i = 0; i < 3; ++i)
            lanes += fmt::format(R"({{"name": "Lane {}", "position": [0, {}], "components": [
                {{"$type": "Lane", "_index": {}}}, {{"$type": "BoxCollider", "size": [40, 2]}}]}},)",
                                 i, i * 2 - 2, i);
        app.Put("WindowManager.template", R"({"components": [{"$type": "WindowManager"}]})");
        app.Put("run.scene", R"({"objects": [
            {"name": "Run", "components": [{"$type": "SceneContext"}, {"$type": "StaticActivity"},
                {"$type": "ActivityInstaller", "_windowManagerTemplate": "WindowManager", "_cameraController": "Camera", "_inputReader": "Fingers"},
                {"$type": "RunnerInstaller", "_dragController": "Fingers", "_interactionController": "Fingers", "_spawnItemFactory": "Factory",
                 "_itemsContainer": "Factory", "_playerMovement": "Runner", "_itemCollector": "Runner", "_levelController": "Level", "_itemSpawner": "Spawner"}]},
            {"name": "Camera", "position": [0, 0, -10], "components": [{"$type": "Camera"}, {"$type": "Olm_Core.EnvCore.CameraControl.CameraController"}]},
            {"name": "Fingers", "components": [{"$type": "Olm_Core.EnvCore.Input.InputReader"}, {"$type": "InteractionController"},
                {"$type": "DragNDropController", "_interactionLayerMask": ["Default"]}]},)" +
                                 lanes + R"(
            {"name": "Steering", "position": [0, 0], "components": [{"$type": "BoxCollider", "size": [40, 6]},
                {"$type": "LaneSwitchDragHandler", "_playerMovement": "Runner", "_interactionLayerMask": ["Default"]}]},
            {"name": "Level", "components": [{"$type": "LevelController", "_levelScroll": "."},
                {"$type": "Olm_Core.Templates.Runner.LevelScroll", "_scrollSpeed": 4}]},
            {"name": "Things"},
            {"name": "Factory", "components": [{"$type": "LevelItemFactory"}, {"$type": "SpawnFactoryItemsContainer", "_items": [)" +
                                 things + R"(]}]},
            {"name": "Drifts", "components": [{"$type": "SpawnItemFactory", "_templates": [{"id": "drift", "template": "drift"}]}]},
            {"name": "Runner", "position": [-4, 0], "components": [{"$type": "Body", "type": "Kinematic"}, {"$type": "CircleCollider"},
                {"$type": "PlayerMovement", "_obstacleHitOperation": {"$type": "Say", "word": "ouch "}},
                {"$type": "ItemCollector", "_onItemCollectedOperation": {"$type": "Say", "word": "mine "},
                    "_onDistractorCollectedOperation": {"$type": "Say", "word": "what "}}]},
            {"name": "Spawner", "active": false, "components": [{"$type": "ItemSpawner", "_spawnInterval": 6, "_parent": "Things",
                "_obstaclesFactory": "Drifts", "_spawnItemFactory": "Factory", "_itemCollector": "Runner", "_levelController": "Level")" +
                                 spawner + "}]}]}");
        app.Open("run");
        app.Step();
        player = app.World().Find<PlayerMovement>();
        collector = app.World().Find<ItemCollector>();
    }

    float Height() const { return player->Place().Position().y; }
    static Spot At(float x, float y) { return Spot::InWorld({x, y}); }

    Ref<PlayerMovement> player;
    Ref<ItemCollector> collector;
    Fingers fingers{app};
};

}  // namespace

TEST_F(RunnerTest, TheRunnerFollowsAFingerAndAFlickMovesItByOneLane) {
    SetOut();
    fingers.Drag(At(3, -2), At(3, 2));
    app.Run(1);
    EXPECT_EQ(Height(), 0) << "it may not move yet";

    player->SetMovementState(true);
    // The finger lands inside the middle lane, where the runner already is, and then pulls it
    // along. One lane is 2 units and takes 0.4 seconds at 5 a second; the way from -2 to 2 takes
    // 0.8, hence the longer run.
    fingers.Press(At(3, 0.2f));
    app.Step();
    fingers.Move(At(3, -2));
    app.Run(0.5);
    EXPECT_NEAR(Height(), -2, 0.01);
    fingers.Move(At(3, 2));
    app.Run(1);
    EXPECT_NEAR(Height(), 2, 0.01);
    fingers.Lift();
    app.Run(0.5);
    EXPECT_NEAR(Height(), 2, 0.01);

    // A finger that only rests trembles, and one that slips does so sideways.
    fingers.Press(At(3, 2));
    const Vector2 place = At(3, 2).Find();
    for (int i = 0; i < 20; ++i) {
        fingers.Move(place + Vector2(float(i), float(i % 2)));
        app.Step();
    }
    fingers.Lift();
    app.Run(0.5);
    EXPECT_NEAR(Height(), 2, 0.01);

    // Both ends lie in the top lane, which spans 1 to 3, so following the finger would leave the
    // runner where it is. It is the flick that takes it down a lane.
    fingers.Drag(At(3, 2.4f), At(3, 1.6f), 3);
    app.Run(0.5);
    EXPECT_NEAR(Height(), 0, 0.01) << "within its own lane";
    fingers.Drag(At(3, -0.4f), At(3, 0.4f), 3);
    fingers.Drag(At(3, 1.6f), At(3, 2.4f), 3);
    app.Run(0.5);
    EXPECT_NEAR(Height(), 2, 0.01) << "there is no lane above";

    fingers.Press(At(-3, 0), 2);  // a thumb that slides, and stays
    fingers.Move(At(-3, 0.5f), 2);
    app.Run(0.5);
    fingers.Hold(At(3, -2), 0.1);
    app.Run(0.5);
    EXPECT_NEAR(Height(), -2, 0.01);
}

TEST_F(RunnerTest, ALaneChangeThatTurnsBackTakesAsLongAsTheWayThatIsLeft) {
    SetOut();
    player->SetMovementState(true);
    // There is no lane 7; the runner goes to the highest one instead.
    player->SetLane(7);
    app.Run(0.4);
    EXPECT_NEAR(Height(), 2, 0.01) << "2 units at 5 a second";
    player->SetLane(1);
    // This stops in the first frame below 1, so at most 1 unit and one frame's way, 5 / 60 =
    // 0.083, lie between the runner and lane 2. That takes up to 0.217 seconds, just within the
    // 0.22 below. A change that took the full 0.4 seconds would still be under way.
    app.RunUntil([&] { return Height() < 1; });
    player->SetLane(2);
    app.Run(0.22);
    EXPECT_NEAR(Height(), 2, 0.01);
}

TEST_F(RunnerTest, WhatIsPickedUpCountsAsLongAsItIsWanted) {
    SetOut();
    std::vector<std::string> told;
    // With a strict goal the event carries the quantity from before the pick, while LeftToCollect
    // already counts it. The first a of two is therefore written as "a2 2".
    collector->OnItemCollected().Add([&](const ItemCollector::CollectionGoalData& wanted) {
        told.push_back(fmt::format("{}{} {}", wanted.itemName, wanted.quantity, collector->LeftToCollect()));
    });
    const auto collect = [&](bool anyItemType) {
        told.clear();
        collector->SetCollectionGoal({anyItemType, {{"a", 2}, {"b", 1}}, {}});
        for (const char* name : {"a", "a", "x", "a", "b"}) collector->Collect(name);
        return collector->LeftToCollect();
    };
    // Three things are wanted, a twice and b once. The x and the third a raise no event, though
    // the third a still earns a "mine".
    EXPECT_EQ(collect(false), 0);
    EXPECT_THAT(told, ElementsAre("a2 2", "a1 1", "b1 0"));
    EXPECT_EQ(std::exchange(story, {}), "mine mine what mine mine ");
    // With anyItemType the third a counts too, and its quantity stays at 2. Four picks against
    // three wanted leave -1, so the rest is not held at zero.
    EXPECT_EQ(collect(true), -1);
    EXPECT_THAT(told, ElementsAre("a2 2", "a2 1", "a2 0", "b1 -1"));
}

TEST_F(RunnerTest, ThingsComeByTheWayGoneEachOnAnotherLaneAndAreUsedAgain) {
    SetOut(R"(, "_goalItemProbability": 1)");
    // The a cannot be completed within this test and b is complete from the start, which leaves a
    // as the one kind that may come.
    collector->SetCollectionGoal({false, {{"a", 100000}, {"b", 0}}, {}});
    app.Find("Spawner")->SetActive(true);
    // In 1.4 seconds the level moves 5.6 units, short of the 6 that bring the first thing.
    app.Run(1.4);
    EXPECT_TRUE(app.Find("Things")->Children().empty());

    std::vector<float> lanes;
    const auto factory = app.World().Find<Factories::SpawnItemFactory>();
    Ref<SceneObject> last;
    const auto count = [&] {
        size_t moving = 0;
        for (const auto& thing : app.Find("Things")->Children()) {
            if (!thing->IsActive()) continue;
            ++moving;
            // A thing this far to the right has just come. It may stay there for several frames,
            // so last keeps its lane from being written down twice.
            if (thing->Place().Position().x > 9.8f && last != thing.get()) {
                last = thing.get();
                lanes.push_back(thing->Place().Position().y);
            }
        }
        return moving;
    };
    size_t objects = 0;
    for (int frame = 0; frame < 60 * 60; ++frame) {
        app.Step();
        EXPECT_LE(count(), 4u);
        // By now the pool should hold as many objects as it needs. An equal total at the end of
        // the minute shows that things are used again and not made anew.
        if (frame == 60 * 10) objects = app.World().CountObjects();
    }
    EXPECT_NEAR(double(lanes.size()), 40, 1) << "one every 6 units, at 4 a second";
    EXPECT_NE(lanes.front(), -2);
    EXPECT_EQ(std::ranges::adjacent_find(lanes), lanes.end());
    EXPECT_EQ(app.World().CountObjects(), objects);
    EXPECT_THAT(app.World().FindAll<ItemName>(),
                Each(testing::ResultOf([](const auto& item) { return item->itemName; }, "a")))
        << "b is complete";
    EXPECT_FALSE(story.empty()) << "the runner stands in the middle lane";
}

TEST_F(RunnerTest, ASnowdriftHurtsNobodyAndBadGoalsLetPlayGoOn) {
    SetOut(R"(, "_goalItemProbability": 0.3, "_distractorProbability": 0.3)");
    app.Find("Spawner")->SetActive(true);
    app.Run(20);
    EXPECT_FALSE(app.World().Find<ItemName>(Inactive::Included)) << "nothing is asked for";
    const auto drift = app.Find("Things")->Children().front();
    // Setting the drift down on the runner makes the hit independent of the lane that chance gave
    // it. The runner's operation speaks before the drift's.
    drift->Place().SetPosition(player->Place().Position());
    app.Run(0.1);
    EXPECT_EQ(std::exchange(story, {}), "ouch poof ");

    // The factory lists no ghost, so a message is logged once the spawner tries to bring one. That
    // happens by chance, with a probability of 0.3, so the wait may last up to 60 seconds.
    app.Expect("has no item with the id ghost");
    collector->SetCollectionGoal({false, {{"ghost", 1}}, {}});
    app.RunUntil([&] { return app.HasLogged("ghost"); }, 60);
    app.Expect("Item with quantity > 0 was not found");
    collector->SetCollectionGoal({false, {{"a", 0}}, {}});
    app.Run(20);
}

TEST_F(RunnerTest, ADrawnGoalHasSoManyKindsOfEachGroup) {
    // The last number is the group. One kind is drawn from each group, and the three left over
    // join x as distractors, which makes 4 and stays under the limit of 5. The draw is random, so
    // it is repeated.
    const Goal all = {false, {{"a", 6, 1}, {"b", 6, 1}, {"c", 6, 1}, {"d", 6, 2}, {"e", 6, 2}}, {"x", "x"}};
    for (int i = 0; i < 30; ++i) {
        const Goal drawn =
            CreateRandomizedGoal(all, {.maxDistractorsCount = 5, .leftoverItemsAreDistractors = true});
        ASSERT_EQ(drawn.toCollect.size(), 2u);
        EXPECT_EQ(drawn.toCollect[0].groupId, 1);
        EXPECT_EQ(drawn.toCollect[1].groupId, 2);
        EXPECT_EQ(drawn.toCollect[0].quantity + drawn.toCollect[1].quantity, 6);
        std::vector<std::string> names = drawn.distractors;
        for (const auto& wanted : drawn.toCollect) names.push_back(wanted.itemName);
        EXPECT_THAT(names, UnorderedElementsAre("a", "b", "c", "d", "e", "x"));
    }
    EXPECT_TRUE(CreateRandomizedGoal({}, {}).toCollect.empty());
}

TEST_F(RunnerTest, AQuantityIsSplitIntoStepsOneForEachAtLeast) {
    struct Case {
        int total, step, sum;
        size_t count;
    };
    // SplitQuantity takes count before step, unlike the order of the fields here. 11 in steps of 2
    // drops the odd 1 and gives 10. 3 in steps of 2 has room for one step, but three parts need
    // one each, so the sum rises to 6. A step of 0 works as 1, and a count of 0 gives an empty
    // list.
    for (const auto& [total, step, sum, count] : {Case{10, 2, 10, 3}, Case{11, 2, 10, 3}, Case{5, 0, 5, 2},
                                                  Case{3, 2, 6, 3}, Case{0, 0, 2, 2}, Case{4, 0, 0, 0}}) {
        for (int i = 0; i < 20; ++i) {
            const std::vector<int32_t> parts = SplitQuantity(total, count, step);
            EXPECT_EQ(parts.size(), count);
            EXPECT_EQ(std::accumulate(parts.begin(), parts.end(), 0), sum);
            for (const int32_t part : parts) {
                EXPECT_GT(part, 0);
                // A step of 0 would otherwise divide by zero.
                EXPECT_EQ(part % std::max(step, 1), 0);
            }
        }
    }
}

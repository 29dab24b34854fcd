/*
 * Checks a factory that keeps returned objects in a pool, and the container that chooses which
 * items to offer. SetOut generates a template and an entry for each letter and puts both
 * components on one object, so operations can name Kitchen as factory and as container. The
 * container draws places in its list, whose ids the factory turns into objects below Table;
 * operations then move these on or return them to the pool.
 */
#include "activity_framework/Playground.h"
#include "activity_framework/Stage.h"
#include "activity_framework/base/Condition.h"
#include "activity_framework/factories/PooledSpawnItemFactory.h"
#include "activity_framework/factories/SpawnFactoryItemsContainer.h"

using namespace Factories;

namespace {

class FactoryTest : public StageTest {
protected:
    // Items are named by letters; those of one word are of one group.
    void SetOut(const std::vector<std::string>& groups, const std::string& more = {}) {
        // With "ab" and "cd", a and b get the group 0, c and d the group 1. The letter is id,
        // template and object name in one.
        std::vector<std::string> items;
        for (size_t group = 0; group < groups.size(); ++group)
            for (const char id : groups[group]) {
                // The template stands at 3, 3, so a spawned object found at zero shows that its
                // place was reset.
                app.Put(
                    fmt::format("{}.template", id),
                    fmt::format(
                        R"({{"name": "{}", "position": [3, 3], "components": [{{"$type": "ItemName"}}]}})",
                        id));
                items.push_back(
                    fmt::format(R"({{"id": "{0}", "gameplayTemplate": "{0}", "groupId": {1}}})", id, group));
            }
        OpenPlayground(app, fmt::format(R"({{"name": "Kitchen", "components": [
            {{"$type": "PooledSpawnItemFactory", "_containerSelector": "Table",
              "_onSpawnedOperation": {{"$type": "Say", "word": "new "}}}},
            {{"$type": "SpawnFactoryItemsContainer", "_items": [{}]}}]}},
            {{"name": "Table"}} {})",
                                        fmt::join(items, ", "), more));
        factory = app.World().Find<PooledSpawnItemFactory>();
    }

    // The places are indexes into Items, as Draw returns them, and are valid for the current scene
    // only.
    std::set<std::string> Names(const std::vector<size_t>& places) {
        std::set<std::string> names;
        for (const size_t place : places) names.insert(Items()[place].id);
        return names;
    }
    const std::vector<SpawnFactoryItemsContainer::Item>& Items() { return Offer().Items(); }
    SpawnFactoryItemsContainer& Offer() { return *app.World().Find<SpawnFactoryItemsContainer>(); }

    Ref<PooledSpawnItemFactory> factory;
};

}  // namespace

TEST_F(FactoryTest, WhatIsReturnedComesBackAsItWas) {
    SetOut({"a"});
    const Ref<SceneObject> first = factory->Spawn("a");
    EXPECT_EQ(first->Parent(), app.Find("Table").Get());
    EXPECT_EQ(first->Place().LocalPosition(), Vector3());
    first->Place().SetPosition({1, 2, 0});

    // The wrong id: the object is not taken and stays active.
    factory->ReturnToPool("b", first);
    EXPECT_TRUE(first->IsActive());
    factory->ReturnToPool("a", first);
    // The second return must change nothing. Were the object in the pool twice, the two calls of
    // Spawn below would both give it out.
    factory->ReturnToPool("a", first);
    EXPECT_FALSE(first->IsActive());

    EXPECT_EQ(factory->Spawn("a"), first);
    // A reused object keeps the place it had when it was returned; only a new one is put at zero.
    EXPECT_EQ(first->Place().Position(), Vector3(1, 2, 0));
    // Two were given out by now but only one was made, and the operation is for those that are
    // made.
    EXPECT_EQ(story, "new ");
    EXPECT_NE(factory->Spawn("a"), first);
}

TEST_F(FactoryTest, APoolKeepsFiveIdleOnes) {
    SetOut({"a"}, R"(, {"name": "Tidy up", "components": [
        {"$type": "ReturnChildrenToPoolOperation", "_target": "Table", "_spawnItemFactory": "Kitchen"}]})");
    // Seven are made and one is switched off, so six are returned. The pool keeps five, the sixth
    // is destroyed, and the five stay below Table beside the one passed over.
    for (int i = 0; i < 7; ++i) factory->Spawn("a");
    app.Find("Table")->Children().front()->SetActive(false);  // is passed over
    OutcomeOf(app, SafeExecute(app.Find("Tidy up")->Find<Operation>(), {}));
    // The destroyed object leaves its parent only with the next step.
    app.Step();
    EXPECT_EQ(app.Find("Table")->Children().size(), 1 + 5);
}

TEST_F(FactoryTest, UnknownIdsGiveNothing) {
    SetOut({"a"});
    // The second request must be reported like the first and not be answered from an empty pool.
    for (int i = 0; i < 2; ++i) {
        app.Expect(
            "Kitchen [Olm_Core.Templates.Base.Factories.PooledSpawnItemFactory] has no item with the id "
            "cake");
        EXPECT_FALSE(factory->Spawn("cake"));
    }
}

TEST_F(FactoryTest, NothingIsOfferedTwiceRunningAndGroupsTakeTurns) {
    SetOut({"abcde"});
    std::vector<SpawnFactoryItemsContainer::Item> used;
    // Five items and three wanted: after a draw of three only two are unused, and after these two
    // there are three again.
    for (const size_t expected : {3, 2, 3, 2}) {
        const std::vector<size_t> drawn = Offer().Draw(3, used, Items().front().groupId);
        EXPECT_EQ(drawn.size(), expected);
        // Empties the list while comparing, so only the latest draw is barred from the next one.
        for (const auto& item : std::exchange(used, {})) EXPECT_FALSE(Names(drawn).contains(item.id));
        for (const size_t place : drawn) used.push_back(Items()[place]);
    }

    SetOut({"ab", "cd", "ef"});
    // One try would show little: of the 20 ways to take three of these six, 8 hit all three groups
    // even when groups are ignored.
    for (int show = 0; show < 20; ++show) {
        std::set<int> groups;
        for (const size_t place : Offer().Draw(3, {}, 0)) groups.insert(Items()[place].groupId);
        EXPECT_EQ(groups.size(), 3u);
    }
}

TEST_F(FactoryTest, AnOperationPutsThingsBelowItsTarget) {
    SetOut({"ab", "cd"}, R"(, {"name": "Plate", "position": [1, 0]}, {"name": "Serve", "components": [
        {"$type": "SpawnFactoryItemOperation", "_objectsToSpawn": 2, "_target": "Plate",
         "_spawnItemFactory": "Kitchen", "_itemsContainer": "Kitchen"},
        {"$type": "ItemSpawnedCondition", "_spawnItemFactory": "Kitchen"}]})");
    std::set<std::string> served;
    // Two things in each run. The set counts a name once, so at least three names mean that the
    // second run brought something new.
    for (int run = 0; run < 2; ++run) OutcomeOf(app, SafeExecute(app.Find("Serve")->Find<Operation>(), {}));
    for (const auto& child : app.Find("Plate")->Children()) {
        served.insert(child->Name());
        // The plate is at 1, 0, so a thing moved along with its new parent would not be at zero.
        EXPECT_EQ(child->Place().Position(), Vector3()) << "where it was made";
    }
    EXPECT_GE(served.size(), 3u) << "none of the first two comes again";
    EXPECT_TRUE(app.Find("Serve")->Find<Conditions::Condition>()->IsMet());
}

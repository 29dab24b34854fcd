/*
 * Loads world rules from a small data text and checks that loading alone fills the layer names,
 * the sorting layers and the collision matrix that the rest of the app asks.
 */
#include <gtest/gtest.h>

#include "platform/assets/Assets.h"
#include "platform/drawing/SortingLayers.h"
#include "platform/rules/WorldRules.h"
#include "support/TestApp.h"

TEST(WorldRulesTest, NameTheLayersAndKeepSomeApart) {
    TestApp app;
    app.Put("world.data", R"({"$type": "WorldRules", "layers": {"8": "Shelf", "9": "Floor"},
                              "sortingLayers": ["Behind", "Before"],
                              "collisions": {"apart": [{"layers": ["Shelf"], "from": ["Floor"]}]}})");
    The<Assets>().Load<WorldRules>("world");
    EXPECT_EQ(The<Layers>().Find("Floor"), 9);
    // A sorting layer's number is its place in the list, counted from zero.
    EXPECT_EQ(The<SortingLayers>().Find("Before"), 1);
    EXPECT_FALSE(The<CollisionMatrix>().Meet(8, 9));
    // Only the pair of 8 and 9 was set apart, so Shelf still meets itself.
    EXPECT_TRUE(The<CollisionMatrix>().Meet(8, 8));
}

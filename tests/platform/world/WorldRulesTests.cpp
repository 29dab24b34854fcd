#include "platform/world/WorldRules.h"

#include <gtest/gtest.h>

#include "platform/drawing/SortingLayers.h"
#include "support/TestApp.h"

using namespace platform;

TEST(WorldRulesTest, NameTheLayersAndKeepSomeApart) {
    TestApp app;
    app.Put("world.data", R"({"$type": "WorldRules", "layers": {"8": "Shelf", "9": "Floor"},
                              "sortingLayers": ["Behind", "Before"],
                              "collisions": {"apart": [{"layers": ["Shelf"], "from": ["Floor"]}]}})");
    app.Runtime().GetAssets().Load<WorldRules>("world");
    EXPECT_EQ(The<Layers>().Find("Floor"), 9);
    EXPECT_EQ(The<SortingLayers>().Find("Before"), 1);
    EXPECT_FALSE(The<CollisionMatrix>().Meet(8, 9));
    EXPECT_TRUE(The<CollisionMatrix>().Meet(8, 8));
}

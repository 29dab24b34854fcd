/*
 * Loads groups of scenes through SceneGroupManager and checks which scenes are left in the world
 * afterwards. Load writes a group as data, loads it and waits for the manager to finish, while the
 * two listeners add "-" for an unloaded group and "+" for a loaded one to story. Comparing that
 * string checks both the number and the order of the events.
 */
#include "app/loading/SceneGroupManager.h"
#include "support/Outcome.h"

using namespace Fenn::SceneManagement;

namespace {

struct SceneGroupTest : testing::Test {
    SceneGroupTest() {
        for (const char* name : {"hall", "kitchen", "garden"})
            app.Put(std::string(name) + ".scene", R"({"objects": []})");
        manager->OnSceneGroupUnLoaded().Add([&](const SceneGroup&) { story += "-"; });
        manager->OnSceneGroupLoaded().Add([&](const SceneGroup&, float) { story += "+"; });
    }

    void Load(const std::string& scenes) {
        // Counting up gives group1, group2 and so on, so a later group does not share a key with
        // an earlier one.
        const std::string key = "group" + std::to_string(++groups);
        app.Put(key + ".data", R"({"$type": "SceneGroup", "scenes": )" + scenes + "}");
        OutcomeOf(app, manager->LoadScenes(The<Assets>().Load<SceneGroup>(key), progress));
    }
    std::string Scenes() {
        std::string names;
        // A space follows each name, the last one too, hence the trailing space in the expected
        // texts.
        for (const auto& scene : app.World().Scenes()) names += scene->Name() + " ";
        return names;
    }

    TestApp app;
    std::shared_ptr<SceneGroupManager> manager = std::make_shared<SceneGroupManager>();
    std::shared_ptr<LoadingProgress> progress = std::make_shared<LoadingProgress>();
    std::string story;
    int groups = 0;
};

}  // namespace

TEST_F(SceneGroupTest, AGroupTakesThePlaceOfTheLastOne) {
    float reported = 0;
    progress->Progressed().Add([&](float value) { reported = value; });
    Load(R"([{"sceneRef": "hall", "isAlwaysAlive": true}, {"sceneRef": "kitchen", "activeScene": true}])");
    EXPECT_EQ(Scenes(), "hall kitchen ");
    EXPECT_EQ(app.World().ActiveScene()->Name(), "kitchen");
    EXPECT_EQ(reported, 1);
    Load(R"([{"sceneRef": "garden"}])");
    // The kitchen goes with its group, but the hall stays because its entry was marked
    // isAlwaysAlive.
    EXPECT_EQ(Scenes(), "hall garden ");
    Load("[]");
    EXPECT_EQ(Scenes(), "hall garden ");
    // The first load has no group to unload and gives "+", the second gives "-+". The empty group
    // adds nothing and leaves the scenes alone.
    EXPECT_EQ(story, "+-+");
    EXPECT_EQ(The<Clock>().TargetFrameRate(), 60);
}

TEST_F(SceneGroupTest, AMissingSceneHoldsUpNoOther) {
    // The fixture writes no cellar scene. The kitchen must load all the same, and the next group
    // must still be able to replace it.
    app.Expect("Failed to load scene cellar");
    Load(R"([{"sceneRef": "cellar", "activeScene": true}, {"sceneRef": "kitchen"}])");
    EXPECT_EQ(Scenes(), "kitchen ");
    Load(R"([{"sceneRef": "garden"}])");
    EXPECT_EQ(Scenes(), "garden ");
    EXPECT_EQ(The<Clock>().TargetFrameRate(), 60);
}

#include "app/activities/Activity.h"
#include "menu/loading/SceneLoader.h"
#include "support/Outcome.h"

using namespace Varrow::Tindle::SceneManagement;

TEST(SceneLoaderTest, AFailedLoadLeavesTheWayFreeForTheNextOne) {
    TestApp app;
    app.Put("garden.scene", R"({"objects": []})");
    app.Put("garden-group.data", R"({"$type": "SceneGroup", "scenes": [{"sceneRef": "garden"}]})");
    app.Put("loader.template", R"({"components": [{"$type": "Varrow.Tindle.SceneManagement.SceneLoader"}]})");
    const auto manager = std::make_shared<SceneGroupManager>();
    Container project("Project");
    project.Bind<SceneGroupManager>().Instance(manager);
    project.Bind<LoadingScreen>().Instance(app.World().Make("Screen")->AddComponent<LoadingScreen>());
    app.World().SetProjectInjector(&project);

    const Ref<SceneObject> object = app.World().Make("Door");
    SceneLoaderFactory factory;
    const Ref<ISceneLoader> loader = factory.GetOrCreateSceneLoader(*object);
    EXPECT_EQ(factory.GetOrCreateSceneLoader(*object), loader);
    const auto group = The<Assets>().Load<SceneGroup>("garden-group");
    FailureOf<NullReferenceError>(app, loader->LoadScenes(nullptr, group));
    OutcomeOf(app, loader->LoadScenes(manager, group));
    EXPECT_TRUE(app.World().FindScene("garden"));
}

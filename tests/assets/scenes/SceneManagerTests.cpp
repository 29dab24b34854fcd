#include "assets/scenes/AssetSceneManager.h"
#include "assets/scenes/SceneController.h"
#include "support/Outcome.h"

using namespace Olm_Core::SceneManagement;

namespace {

class Meadow : public Stage {
public:
    void Activate() override { ++activations; }
    int activations = 0;

    BOOST_DESCRIBE_CLASS(Meadow, (Stage), (), (), ())
};
PLATFORM_REGISTER(Meadow)

class Room : public KeyedStage<std::string> {
public:
    std::string Key() const override { return key; }
    std::string key;

    BOOST_DESCRIBE_CLASS(Room, (Stage), (key), (), ())
};
PLATFORM_REGISTER(Room)

// Notes when something wakes.
class Rooster : public Behaviour {
public:
    void OnWake() override { Log::Info(Name() + " wakes"); }

    BOOST_DESCRIBE_CLASS(Rooster, (Behaviour), (), (), ())
};
PLATFORM_REGISTER(Rooster)

struct SceneManagerTest : testing::Test {
    SceneManagerTest() {
        app.Put("house.scene", R"({"objects": [
            {"name": "House", "components": [{"$type": "SceneController", "_stages": ["Meadow", "Kitchen", "Attic"]}],
             "children": [
                {"name": "Meadow", "components": [{"$type": "Meadow"}, {"$type": "Rooster"}]},
                {"name": "Kitchen", "components": [{"$type": "Room", "key": "kitchen"}]},
                {"name": "Attic", "components": [{"$type": "Room", "key": "attic"}]}]}]})");
        app.Put("sky.scene", R"({"objects": [{"name": "Sky"}]})");
        app.Put("first.scene", R"({"objects": [{"name": "First"}]})");
        app.Open("first");
    }

    Ref<ISceneController> Open(const std::string& name) { return OutcomeOf(app, manager->OpenScene(name)); }
    bool IsActive(const std::string& name) { return app.Find(name)->IsActive(); }

    TestApp app;
    std::shared_ptr<AssetSceneManager> manager = std::make_shared<AssetSceneManager>();
};

}  // namespace

TEST_F(SceneManagerTest, ASceneOpensWithAllStagesShutAndBootsThemOneByOne) {
    const Ref<ISceneController> house = Open("house");
    ASSERT_TRUE(house);
    EXPECT_EQ(house->Scene()->Name(), "house");
    EXPECT_FALSE(app.Find("First"));
    EXPECT_FALSE(IsActive("Meadow"));
    EXPECT_FALSE(app.HasLogged("Meadow wakes"));

    const Ref<Meadow> meadow = house->BootStage<Meadow>();
    house->BootStage<Meadow>();
    EXPECT_EQ(meadow->activations, 2);
    EXPECT_TRUE(app.HasLogged("Meadow wakes"));

    house->BootStage<Room>(std::string("attic"));
    EXPECT_TRUE(IsActive("Meadow"));
    EXPECT_TRUE(IsActive("Attic"));
    EXPECT_FALSE(IsActive("Kitchen"));
    house->ShutStage<Meadow>();
    EXPECT_FALSE(IsActive("Meadow"));
    house->ShutAll();
    EXPECT_FALSE(IsActive("Attic"));

    EXPECT_THROW(house->BootStage<Room>(std::string("cellar")), StateError);
}

TEST_F(SceneManagerTest, OneSceneFollowsAnotherAndNothingIsLeft) {
    std::vector<bool> told;
    manager->OnSceneChanged().Add([&](Ref<ISceneController> scene) { told.push_back(bool(scene)); });
    for (int round = 0; round < 3; ++round) {
        EXPECT_EQ(Open("house"), manager->CurrentScene());
        EXPECT_FALSE(Open("sky"));  // has no controller
        EXPECT_FALSE(manager->CurrentScene());
    }
    EXPECT_EQ(told, (std::vector{true, false, true, false, true, false}));
    EXPECT_EQ(app.World().Scenes().size(), 1u);
    Open("house");
    manager = nullptr;
    EXPECT_EQ(The<KeyedAssets>().HeldLoads().size(), 0u);
}

TEST_F(SceneManagerTest, ARefusedFailedOrCancelledOpeningLeavesTheManagerUsable) {
    const auto first = manager->OpenScene("house");
    app.Expect("Can't load new scene 'sky' while loading other");
    EXPECT_FALSE(Open("sky"));
    EXPECT_TRUE(OutcomeOf(app, first));

    app.Expect("[AssetSceneManager] Failed to load scene nowhere, error: No asset answers");
    EXPECT_FALSE(Open("nowhere"));

    const CancellationSource source;
    app.Expect("[AssetSceneManager] Failed to load scene house, error: The operation was cancelled.");
    const auto cancelled = manager->OpenScene("house", source.Token());
    source.Cancel();
    EXPECT_FALSE(OutcomeOf(app, cancelled));
    app.Run(0.1);
    EXPECT_FALSE(app.Find("House"));

    std::vector<float> progress;
    EXPECT_TRUE(OutcomeOf(
        app, manager->OpenScene("house", {}, [&](float fraction) { progress.push_back(fraction); })));
    app.Step();
    EXPECT_EQ(progress.back(), 1);
}

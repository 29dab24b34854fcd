#include "activities/SortingJourney.h"
#include "activities/eggs/FarmSortingItemSpawner.h"
#include "engines/OlderActivity.h"
#include "support/Outcome.h"

using Fenn::Sorting::SortingItem;
using testing::Contains;
using testing::ElementsAre;

namespace {

struct HensTest : testing::Test, OlderActivity {
    Ref<Varrow::Tindle::FarmSortingItemSpawner> OpenHouse(const std::string& hens) {
        app.Put("egg.template",
                R"({"name": "Egg", "components": [{"$type": "SortingItem"}, {"$type": "SpriteRenderer"}]})");
        app.Put(
            "hen.data",
            R"({"$type": "AnimatorController", "parameters": [{"name": "Lay", "kind": "Trigger"}], "layers": [{"name": "All", "states": [
            {"name": "Sit", "transitions": [{"to": "Lay", "when": [{"parameter": "Lay"}]}]}, {"name": "Lay"}]}]})");
        app.Put("house.scene", R"({"objects": [
            {"name": "Left", "position": [-3, 1, 0], "components": [{"$type": "Animator", "controller": "hen"}]},
            {"name": "Right", "position": [3, 1, 0], "components": [{"$type": "Animator", "controller": "hen"}]},
            {"name": "House", "components": [{"$type": "FarmSortingItemSpawner", "spawnDelay": 0.5, "chickenAnimators": [)" +
                                   hens + "]}]}]}");
        app.Open("house");
        return app.World().Find<Varrow::Tindle::FarmSortingItemSpawner>();
    }
    std::vector<float> Places(const SceneObject& house) {
        std::vector<float> places;
        for (const auto& egg : house.FindAllBelow<SortingItem>()) places.push_back(egg->Place().Position().x);
        return places;
    }
};

}  // namespace

TEST_F(HensTest, LayInTurnAlsoWhenThereAreMoreEggsThanHens) {
    const auto house = OpenHouse(R"("Left", "Right")");
    const Ref<SortingItem> egg = app.Copy("egg")->Find<SortingItem>();
    app.Expect("Items: 3. Chickens: 2");
    const auto laying = house->SpawnItems({egg, egg, egg});
    app.Run(0.45);
    EXPECT_THAT(Places(house->Object()), ElementsAre());
    app.Run(0.1);
    EXPECT_THAT(Places(house->Object()), ElementsAre(-3));
    app.Run(1);
    EXPECT_THAT(Places(house->Object()), ElementsAre(-3, 3, -3));

    app.Expect("No chickens assigned");
    app.Expect("Items: 1. Chickens: 0");
    const auto empty = OpenHouse("");
    EXPECT_TRUE(OutcomeOf(app, empty->SpawnItems({egg})).empty());
}

namespace {

struct EggsJourney : SortingJourney {};

}  // namespace

TEST_F(EggsJourney, EggsDropIntoTheHayAndAreCounted) {
    WaitForMenu();
    Play("radodarezo_eggs");
    app.Run(1);
    Save("hello");
    app.RunUntil([this] { return bool(app.World().Find<Fenn::Sorting::SortingItem>()); }, 30);
    app.Run(0.15);
    Save("laying");
    const auto eggs = WaitForThings(3);
    Save("hay");
    SortWrongly(eggs[0]);
    app.Run(0.3);
    for (int i = 0; i < 3; ++i) {
        Sort(eggs[size_t(i)]);
        EXPECT_THAT(ears.Playing(), Contains(fmt::format("egg-{} (VO)", i + 1)));
        app.Run(0.2);
    }
    Save("sorted");
    app.Run(2);
    Save("praise");

    app.RunUntil([this] { return app.World().FindAll<SortingItem>().size() == 2; }, 30);
    LeaveByKey();  // while a hen lays
    ExpectRecords("farm", "eggs", 3);
}

#include "activities/SortingJourney.h"

using testing::Contains;
using testing::EndsWith;

namespace {

struct VegetablesJourney : SortingJourney {};

}  // namespace

TEST_F(VegetablesJourney, AHarvestIsSortedAndCounted) {
    WaitForMenu();
    Play("gorvel_sorting");
    EXPECT_THAT(ears.Playing(), Contains("hello (VO)"));
    Save("hello");
    LeaveByKey();  // in the intro there is nothing to report
    Play("gorvel_sorting");
    const auto things = WaitForThings(4);
    Save("harvest");

    SortWrongly(things[0]);
    app.Run(0.15);
    Save("wrong");
    app.Run(0.3);
    const auto order = [](const SceneObject& picture) {
        return picture.FindBelow<SpriteRenderer>()->SortingOrder();
    };
    EXPECT_LT(order(things[0]->Object()), order(*app.Find("Mound 1"))) << "in the soil again";
    for (const auto& thing : things) {
        Sort(thing);
        EXPECT_THAT(ears.Playing(), Contains(EndsWith("(VO)")));
    }
    app.Run(0.3);
    Save("sorted");
    app.Run(2.2);
    Save("cheer");

    const auto next = WaitForThings(5);
    Save("more");
    PickAndHold(next[0]);
    LeaveByKey();
    EXPECT_FALSE(app.World().Find<Fenn::Sorting::SortingItem>(Inactive::Included));
    ExpectRecords("veg", "vegetables", 4);
}

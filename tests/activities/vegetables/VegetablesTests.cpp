#include "engines/sorting/SortingContainer.h"
#include "support/RealApp.h"

using namespace Fenn::Sorting;
using testing::Contains;
using testing::EndsWith;
using testing::HasSubstr;

namespace {

struct VegetablesJourney : testing::Test, RealApp {
    std::vector<Ref<SortingItem>> Growing() {
        auto things = app.World().FindAll<SortingItem>();
        std::erase_if(things, [](const auto& thing) { return !thing->Interactable(); });
        return things;
    }
    void WaitForHarvest(size_t count) {
        app.RunUntil([&] { return Growing().size() == count; }, 30);
        EXPECT_EQ(Growing().size(), count);
        app.Run(0.8);
    }
    void Drag(const SortingItem& thing, bool isRight) {
        for (const auto& basket : app.World().FindAll<SortingContainer>())
            if ((basket->ID == thing.ID) == isRight) {
                const Vector3 place = basket->Place().Position() + Vector3(0.6f, 0.7f);
                fingers.Drag(Spot::InWorld(thing.Place().Position()), Spot::InWorld(place));
                return app.Step();
            }
        ADD_FAILURE() << "There is no such basket.";
    }
};

}  // namespace

TEST_F(VegetablesJourney, AHarvestIsSortedAndCounted) {
    WaitForMenu();
    Play("gorvel_sorting");
    EXPECT_THAT(ears.Playing(), Contains("hello (VO)"));
    Save("hello");
    LeaveByKey();  // in the intro there is nothing to report
    Play("gorvel_sorting");
    WaitForHarvest(4);
    Save("harvest");

    const auto things = Growing();
    const Vector3 home = things[0]->Place().Position();
    Drag(*things[0], false);
    EXPECT_EQ(things[0]->Place().Position(), home);
    app.Run(0.15);
    Save("wrong");
    app.Run(0.3);
    for (const auto& thing : things) {
        Drag(*thing, true);
        EXPECT_THAT(ears.Playing(), Contains(EndsWith("(VO)")));
    }
    app.Run(0.3);
    Save("sorted");
    app.Run(2.2);
    Save("cheer");

    WaitForHarvest(5);
    Save("more");
    const auto next = Growing();
    fingers.Press(Spot::InWorld(next[0]->Place().Position()));
    app.Step();
    fingers.Move(Spot::InWorld({0, 0, 0}));
    app.Step();
    LeaveByKey();
    EXPECT_FALSE(app.World().Find<SortingItem>(Inactive::Included));
    app.RunUntil([&] { return Records("sort_end").size() == 2; });
    const auto records = Records("sort_end");
    ASSERT_EQ(records.size(), 2u);
    EXPECT_THAT(records[0].dump(),
                HasSubstr(R"("theme":"veg","name":"vegetables","attempts":5,"successes":4)"));
    EXPECT_THAT(records[1].dump(), HasSubstr(R"("attempts":0,"successes":0)"));
}

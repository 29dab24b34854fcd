#include "activities/SortingJourney.h"

using testing::Contains;
using testing::EndsWith;
using testing::HasSubstr;

namespace {

struct TidyingJourney : SortingJourney {};

}  // namespace

TEST_F(TidyingJourney, ThingsRiseOutOfTheFoamAndGoIntoTheirCups) {
    WaitForMenu();
    Play("bathtime_tidying");
    app.Run(1);
    Save("hello");
    app.RunUntil([this] { return bool(app.World().Find<Fenn::Sorting::SortingItem>()); }, 30);
    app.Run(0.5);
    EXPECT_THAT(ears.Playing(), Contains("help (VO)"));  // it begins while Garrin still speaks
    Save("rising");
    const auto things = WaitForThings(4);
    Save("foam");
    SortWrongly(things[0]);
    app.Run(0.15);
    Save("wrong");
    app.Run(0.3);
    for (const auto& thing : things) {
        Sort(thing);
        app.Run(0.2);
    }
    Save("sorted");
    app.Run(2.4);
    EXPECT_THAT(ears.Playing(), Contains(HasSubstr("garrin-end-")));
    Save("praise");

    const auto next = WaitForThings(5);
    Save("more");
    fingers.Tap("Garrin/Figure/Head");
    EXPECT_THAT(ears.Playing(), Contains(HasSubstr("garrin-tap-")));
    app.Run(10.1);
    EXPECT_THAT(ears.Playing(), Contains(HasSubstr("idle-")));
    PickAndHold(next[0]);
    LeaveByKey();
    ExpectRecords("bath", "bath things", 4);
}

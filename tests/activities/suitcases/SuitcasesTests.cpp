#include "activities/SortingJourney.h"

using testing::Contains;
using testing::EndsWith;
using testing::HasSubstr;
using testing::Not;

namespace {

struct SuitcasesJourney : SortingJourney {
    Thing Find(bool isNeeded) {
        for (const Thing& thing : Things())
            if ((thing->ID == 0) == isNeeded) return thing;
        ADD_FAILURE() << "There is nothing like that.";
        return {};
    }
    void PutIntoSuitcase(const Thing& thing) {
        fingers.Drag(Spot::InWorld(thing->Place().Position()), Spot::InWorld({0, -2, 0}));
        app.Step();
    }
    bool Hears(const std::string& line) {
        for (const std::string& sound : ears.Playing())
            if (sound.starts_with(line) && sound.ends_with("(VO)")) return true;
        return false;
    }
    // All but the last thing are named.
    void Pack() {
        for (int count = 1; count <= 4; ++count) {
            PutIntoSuitcase(Find(true));
            EXPECT_TRUE(Hears("")) << count;
            app.Run(0.3);
        }
    }
};

}  // namespace

TEST_F(SuitcasesJourney, EachSuitcaseTakesWhatItsJourneyNeeds) {
    WaitForMenu();
    Play("beach_packing");
    app.RunUntil([this] { return Hears("beach"); });
    Save("arriving");
    WaitForThings(4);
    EXPECT_THAT(ears.Playing(), Not(Contains(EndsWith("(VO)"))));
    Save("first");
    const Thing thing = Find(true);
    const Vector3 home = thing->Place().Position();
    fingers.Drag(Spot::InWorld(home), Spot::InWorld({5, -2, 0}));  // beside the suitcase
    app.Run(0.4);
    EXPECT_EQ(thing->Place().Position(), home);
    Pack();
    EXPECT_THAT(ears.Playing(), Contains(HasSubstr("-end (VO)")));
    Save("full");
    app.RunUntil([this] { return Records("sort_end").size() == 1; });
    app.RunUntil([this] { return !Hears(""); });
    for (const char* picture : {"closing", "closed", "rolling"}) {
        app.Run(0.45);
        Save(picture);
    }

    WaitForThings(6);
    Save("second");
    PutIntoSuitcase(Find(false));
    EXPECT_THAT(ears.Playing(), Contains(HasSubstr("no-")));
    Save("not-needed");
    app.Run(2.5);
    Pack();
    app.RunUntil([this] { return !Hears(""); });
    app.Run(1.2);
    Save("leftovers");
    WaitForThings(6);
    Save("third");
    PickAndHold(Find(true));
    LeaveByKey();
    ExpectRecords("beach", "suitcases", 4, 2);
}

#pragma once

#include "engines/sorting/SortingContainer.h"
#include "support/RealApp.h"

// How a child sorts, whatever it is: things go to the containers of their kind.
struct SortingJourney : testing::Test, RealApp {
    using Thing = Ref<Fenn::Sorting::SortingItem>;

    // Those that can be picked.
    std::vector<Thing> Things() {
        auto things = app.World().FindAll<Fenn::Sorting::SortingItem>();
        std::erase_if(things, [](const Thing& thing) { return !thing->Interactable(); });
        return things;
    }
    std::vector<Thing> WaitForThings(size_t count) {
        app.RunUntil([&] { return Things().size() == count; }, 30);
        EXPECT_EQ(Things().size(), count);
        app.Run(0.8);
        for (const auto& container : app.World().FindAll<Fenn::Sorting::SortingContainer>())
            EXPECT_TRUE(
                std::ranges::any_of(Things(), [&](const Thing& thing) { return thing->ID == container->ID; }))
                << "nothing belongs into " << container->Name();
        return Things();
    }

    void Sort(const Thing& thing) { Drag(*thing, true); }
    void SortWrongly(const Thing& thing) {
        const Vector3 home = thing->Place().Position();
        Drag(*thing, false);
        EXPECT_EQ(thing->Place().Position(), home);
    }
    void PickAndHold(const Thing& thing) {
        fingers.Press(Spot::InWorld(thing->Place().Position()));
        app.Step();
        fingers.Move(Spot::InWorld({0, 0, 0}));
        app.Step();
    }

    // Of levels with one wrong drop each, and of one that the child left at once.
    void ExpectRecords(const std::string& theme, const std::string& name, int sorted, size_t levels = 1) {
        app.RunUntil([&] { return Records("sort_end").size() == levels + 1; });
        const auto records = Records("sort_end");
        ASSERT_EQ(records.size(), levels + 1);
        for (size_t i = 0; i < levels; ++i)
            EXPECT_THAT(records[i].dump(), testing::HasSubstr(fmt::format(
                                               R"("theme":"{}","name":"{}","attempts":{},"successes":{})",
                                               theme, name, sorted + 1, sorted)));
        EXPECT_THAT(records.back().dump(), testing::HasSubstr(R"("attempts":0,"successes":0)"));
    }

private:
    void Drag(const Fenn::Sorting::SortingItem& thing, bool isRight) {
        for (const auto& container : app.World().FindAll<Fenn::Sorting::SortingContainer>())
            if ((container->ID == thing.ID) == isRight) {
                const Vector3 place = container->Place().Position() + Vector3(0.6f, 0.7f);
                fingers.Drag(Spot::InWorld(thing.Place().Position()), Spot::InWorld(place));
                return app.Step();
            }
        ADD_FAILURE() << "There is no such container.";
    }
};

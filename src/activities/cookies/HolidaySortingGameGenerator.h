#pragma once

#include "activities/cookies/HolidaySortingItem.h"
#include "engines/sorting/SortingGameGenerator.h"

namespace Varrow::Tindle::Sorting::Holiday {

// Draws the cookies of a level by colour and shape: the child tells them apart by one of them, or by both.
class HolidaySortingGameGenerator : public Fenn::Sorting::DrawnSortingGameGenerator {
public:
    struct Level {
        int32_t numberOfColors = 0;  // of its pool, from 1 on
        int32_t numberOfTypes = 0;
        int32_t numberOfItems = 0;  // to be sorted; at least one of each kind is there
        bool cantRepeatColor = false;
        bool cantRepeatType = false;
        std::vector<HolidaySortingItem::CookieColor> colorsPool;
        std::vector<HolidaySortingItem::CookieType> typesPool;

        BOOST_DESCRIBE_CLASS(Level, (),
                             (numberOfColors, numberOfTypes, numberOfItems, cantRepeatColor, cantRepeatType,
                              colorsPool, typesPool),
                             (), ())
    };

    void OnWake() override;  // leaves out levels that cannot be played
    int GetNumberOfItemsToSort() const override;
    Fenn::Sorting::SortingItems GetRandomItems() const override;

private:
    size_t CountLevels() const override { return levels.size(); }
    Fenn::Sorting::SortingItems DrawThings(const Fenn::Sorting::SortingItems& kinds) const override;
    Ref<HolidaySortingItem> FindCookie(HolidaySortingItem::CookieColor color,
                                       HolidaySortingItem::CookieType type) const;
    int CountKinds(const Level& level) const;
    std::string FindFault(const Level& level) const;  // or nothing

    std::vector<Level> levels;
    std::vector<Ref<HolidaySortingItem>> itemPool;

    BOOST_DESCRIBE_CLASS(HolidaySortingGameGenerator, (DrawnSortingGameGenerator), (), (), (levels, itemPool))
};

}  // namespace Varrow::Tindle::Sorting::Holiday

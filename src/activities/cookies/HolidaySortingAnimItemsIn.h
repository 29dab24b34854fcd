#pragma once

#include "activities/sorting_kit/SortingItemsEntry.h"

namespace Varrow::Tindle::Sorting::Holiday {

// The things are there at once, and can be picked.
class HolidaySortingAnimItemsIn : public SortingItemsEntry {
public:
    void AnimateIn() { InitAll(Show()); }

private:
    BOOST_DESCRIBE_CLASS(HolidaySortingAnimItemsIn, (SortingItemsEntry), (AnimateIn), (), ())
};

}  // namespace Varrow::Tindle::Sorting::Holiday

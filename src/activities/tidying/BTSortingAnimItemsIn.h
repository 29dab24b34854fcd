#pragma once

#include "activities/sorting_kit/SortingItemsEntry.h"
#include "platform/motion/Tween.h"

namespace Varrow::Tindle::Sorting::BathTime {

// The things rise to their places, and can be picked there.
class BTSortingAnimItemsIn : public SortingItemsEntry {
public:
    void AnimateIn();

private:
    float fromYPos = 0;  // in the world
    float duration = 0;  // seconds
    Ease ease = Ease::Unset;
    Tween entry;

    BOOST_DESCRIBE_CLASS(BTSortingAnimItemsIn, (SortingItemsEntry), (AnimateIn), (),
                         (fromYPos, duration, ease))
};

}  // namespace Varrow::Tindle::Sorting::BathTime

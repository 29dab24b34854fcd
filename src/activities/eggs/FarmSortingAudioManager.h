#pragma once

#include "activities/sorting_kit/SortingVoice.h"

namespace Varrow::Tindle {

// Counts aloud what is sorted in a level, whatever its kind.
class FarmSortingAudioManager : public Sorting::SortingVoice {
public:
    void PlayItemPlacedCorrectlyAudio(const Fenn::Sorting::SortingItem& sortingItem, int containerCount,
                                      int totalSortedCount) override;

private:
    SpokenLines itemPlacedCorrectlyLocalizedVO;  // for the first thing, the second, and so on

    BOOST_DESCRIBE_CLASS(FarmSortingAudioManager, (SortingVoice), (), (), (itemPlacedCorrectlyLocalizedVO))
};

}  // namespace Varrow::Tindle

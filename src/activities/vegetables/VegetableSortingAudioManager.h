#pragma once

#include "activities/sorting_kit/SortingVoice.h"

namespace Varrow::Tindle {

// Counts the vegetables aloud, basket by basket. Kinds: 0 tomato, 1 broccoli, 2 carrot, 3 corn.
class VegetableSortingAudioManager : public Sorting::SortingVoice {
public:
    void PlayItemPlacedCorrectlyAudio(const Fenn::Sorting::SortingItem& sortingItem, int containerCount,
                                      int totalSortedCount) override;

private:
    // For the first of its kind in a basket, the second, and so on.
    SpokenLines tomatoPlacedCorrectlyLocalizedVO;
    SpokenLines broccoliPlacedCorrectlyLocalizedVO;
    SpokenLines carrotPlacedCorrectlyLocalizedVO;
    SpokenLines cornPlacedCorrectlyLocalizedVO;

    BOOST_DESCRIBE_CLASS(VegetableSortingAudioManager, (SortingVoice), (), (),
                         (tomatoPlacedCorrectlyLocalizedVO, broccoliPlacedCorrectlyLocalizedVO,
                          carrotPlacedCorrectlyLocalizedVO, cornPlacedCorrectlyLocalizedVO))
};

}  // namespace Varrow::Tindle

#pragma once

#include "activities/sorting_kit/SortingVoice.h"

namespace Varrow::Tindle::Sorting {

// The voice of a sorting activity that two friends watch, Teo and somebody else. Both praise each level, one
// after the other, and answer a tap.
class TwoFriendsAudioManager : public SortingVoice {
public:
    void PlayItemPlacedCorrectlyAudio(const Fenn::Sorting::SortingItem& sortingItem, int containerCount,
                                      int totalSortedCount) override;

    void PlayTeoTappedAudio() { Say(teoTappedLocalizedVO); }

protected:
    Task<> Praise(AudioClips friendLines);  // Teo follows

private:
    SpokenLines teoRoundCompleteLocalizedVO;
    SpokenLines itemNameLocalizedVO;  // by kind
    SpokenLines itemPlacedEncouragementLocalizedVO;
    SpokenLines teoTappedLocalizedVO;
    int32_t encourageTriggerInterval = 2;  // things in a container from one praise to the next; 0: none
    std::vector<int32_t> encouragePreventVOItemCount;  // how many in a container are never praised

    BOOST_DESCRIBE_CLASS(TwoFriendsAudioManager, (SortingVoice), (PlayTeoTappedAudio), (),
                         (teoRoundCompleteLocalizedVO, itemNameLocalizedVO,
                          itemPlacedEncouragementLocalizedVO, teoTappedLocalizedVO, encourageTriggerInterval,
                          encouragePreventVOItemCount))
};

}  // namespace Varrow::Tindle::Sorting

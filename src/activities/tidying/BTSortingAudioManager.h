#pragma once

#include "activities/sorting_kit/TwoFriendsAudioManager.h"

namespace Varrow::Tindle::Sorting::BathTime {

// Teo and Garrin after the bath. The tidying begins while they still say what to do.
class BTSortingAudioManager : public TwoFriendsAudioManager {
public:
    void PlayRoundCompleteAudio() override { Detach(Praise(garrinRoundCompleteLocalizedVO)); }
    void PlayGarrinTappedAudio() { Say(garrinTappedLocalizedVO); }

private:
    SpokenLines garrinRoundCompleteLocalizedVO;
    SpokenLines garrinTappedLocalizedVO;

    BOOST_DESCRIBE_CLASS(BTSortingAudioManager, (TwoFriendsAudioManager), (PlayGarrinTappedAudio), (),
                         (garrinRoundCompleteLocalizedVO, garrinTappedLocalizedVO))
};

}  // namespace Varrow::Tindle::Sorting::BathTime

#pragma once

#include "activities/sorting_kit/TwoFriendsAudioManager.h"

namespace Varrow::Tindle::Sorting::BathTime {

// Teo and Garrin after the bath. The tidying begins while they still say what to do.
class BTSortingAudioManager : public TwoFriendsAudioManager {
public:
    Task<> Initialise(CancellationToken token) override {
        return LoadAll(garrinRoundCompleteLocalizedVO, garrinTappedLocalizedVO, token);
    }
    Task<> PlayIntroAudio(CancellationToken token) override;
    void PlayGarrinTappedAudio() { PlayFriendTappedAudio(); }

private:
    Voices garrinRoundCompleteLocalizedVO;
    Voices garrinTappedLocalizedVO;

    BOOST_DESCRIBE_CLASS(BTSortingAudioManager, (TwoFriendsAudioManager), (PlayGarrinTappedAudio), (),
                         (garrinRoundCompleteLocalizedVO, garrinTappedLocalizedVO))
};

}  // namespace Varrow::Tindle::Sorting::BathTime

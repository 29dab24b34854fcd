#pragma once

#include "activities/sorting_kit/TwoFriendsAudioManager.h"

namespace Varrow::Tindle::Sorting::Holiday {

// Teo and his mother at the tray of cookies, which comes when they have told what to do.
class HolidaySortingAudioManager : public TwoFriendsAudioManager {
public:
    Task<> PlayIntroAudio(CancellationToken token) override;
    void PlayRoundCompleteAudio() override { Detach(Praise(mumRoundCompleteLocalizedVO)); }
    void PlayMumTappedAudio() { Say(mumTappedLocalizedVO); }

private:
    SpokenLines mumRoundCompleteLocalizedVO;
    SpokenLines mumTappedLocalizedVO;

    BOOST_DESCRIBE_CLASS(HolidaySortingAudioManager, (TwoFriendsAudioManager), (PlayMumTappedAudio), (),
                         (mumRoundCompleteLocalizedVO, mumTappedLocalizedVO))
};

}  // namespace Varrow::Tindle::Sorting::Holiday

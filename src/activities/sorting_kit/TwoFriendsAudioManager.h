#pragma once

#include "engines/sorting/BaseSortingAudioManager.h"

namespace Varrow::Tindle::Sorting {

// The voice of a sorting activity that two friends watch, Teo and somebody else. Both praise each level, one
// after the other, and answer a tap.
class TwoFriendsAudioManager : public Fenn::Sorting::BaseSortingAudioManager {
public:
    void OnStart() override;

    void PlayRoundCompleteAudio() override { Detach(Praise()); }
    void PlayItemPlacedCorrectlyAudio(const Fenn::Sorting::SortingItem& sortingItem, int containerCount,
                                      int totalSortedCount) override;
    void PlayItemPlacedIncorrectlyAudio() override;
    void PlayInactivityAudio() override;

    void PlayTeoTappedAudio() { Answer(teoTappedVO); }

protected:
    // With what Teo's friend says at the end of a level, and when he is tapped.
    Task<> LoadAll(const Voices& friendRoundComplete, const Voices& friendTapped, CancellationToken token);
    void PlayFriendTappedAudio() { Answer(friendTappedVO); }

    AudioClips introVO, introPromptVO;

private:
    Task<> Praise();
    void Answer(const AudioClips& lines);

    std::shared_ptr<AudioClip> music;
    AudioClips itemPlacedCorrectlySFX;
    std::shared_ptr<AudioClip> itemPlacedIncorrectlySFX;
    std::shared_ptr<AudioClip> roundCompleteSFX;
    Voices introLocalizedVO;
    Voices introPromptLocalizedVO;
    Voices teoRoundCompleteLocalizedVO;
    Voices itemNameLocalizedVO;  // by kind
    Voices itemPlacedEncouragementLocalizedVO;
    Voices inactivityLocalizedVO;
    Voices teoTappedLocalizedVO;
    int32_t encourageTriggerInterval = 2;  // things in a container from one praise to the next; 0: none
    std::vector<int32_t> encouragePreventVOItemCount;  // how many in a container are never praised

    bool voIsInitialised = false;
    AudioClips friendRoundCompleteVO, teoRoundCompleteVO, itemNameVO, itemPlacedEncouragementVO, inactivityVO,
        friendTappedVO, teoTappedVO;

    BOOST_DESCRIBE_CLASS(TwoFriendsAudioManager, (BaseSortingAudioManager), (PlayTeoTappedAudio), (),
                         (music, itemPlacedCorrectlySFX, itemPlacedIncorrectlySFX, roundCompleteSFX,
                          introLocalizedVO, introPromptLocalizedVO, teoRoundCompleteLocalizedVO,
                          itemNameLocalizedVO, itemPlacedEncouragementLocalizedVO, inactivityLocalizedVO,
                          teoTappedLocalizedVO, encourageTriggerInterval, encouragePreventVOItemCount))
};

}  // namespace Varrow::Tindle::Sorting

#pragma once

#include "engines/sorting/BaseSortingAudioManager.h"

namespace Varrow::Tindle {

// Counts aloud what is sorted in a level, whatever its kind.
class FarmSortingAudioManager : public Fenn::Sorting::BaseSortingAudioManager {
public:
    void OnStart() override;

    Task<> Initialise(CancellationToken token) override;
    Task<> PlayIntroAudio(CancellationToken token) override;
    void PlayRoundCompleteAudio() override;
    void PlayItemPlacedCorrectlyAudio(const Fenn::Sorting::SortingItem& sortingItem, int containerCount,
                                      int totalSortedCount) override;
    void PlayItemPlacedIncorrectlyAudio() override;
    void PlayInactivityAudio() override;

private:
    std::shared_ptr<AudioClip> music;
    std::shared_ptr<AudioClip> roundCompleteSFX;
    std::shared_ptr<AudioClip> itemPlacedCorrectlySFX;
    std::shared_ptr<AudioClip> itemPlacedIncorrectlySFX;
    Voices introLocalizedVO;
    Voices introPromptLocalizedVO;
    Voices inactivityLocalizedVO;
    Voices itemPlacedCorrectlyLocalizedVO;  // for the first thing, the second, and so on
    Voices roundCompletedLocalizedVO;

    AudioClips introVO, introPromptVO, inactivityVO, itemPlacedCorrectlyVO, roundCompletedVO;

    BOOST_DESCRIBE_CLASS(FarmSortingAudioManager, (BaseSortingAudioManager), (), (),
                         (music, roundCompleteSFX, itemPlacedCorrectlySFX, itemPlacedIncorrectlySFX,
                          introLocalizedVO, introPromptLocalizedVO, inactivityLocalizedVO,
                          itemPlacedCorrectlyLocalizedVO, roundCompletedLocalizedVO))
};

}  // namespace Varrow::Tindle

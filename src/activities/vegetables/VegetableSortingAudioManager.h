#pragma once

#include "engines/sorting/BaseSortingAudioManager.h"

namespace Varrow::Tindle {

// Counts the vegetables aloud, basket by basket. Kinds: 0 tomato, 1 broccoli, 2 carrot, 3 corn.
class VegetableSortingAudioManager : public Fenn::Sorting::BaseSortingAudioManager {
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
    AudioClips itemPlacedCorrectlySFX;
    std::shared_ptr<AudioClip> itemPlacedIncorrectlySFX;
    Voices introLocalizedVO;
    Voices inactivityLocalizedVO;
    Voices roundCompletedLocalizedVO;

    // For the first of its kind in a basket, the second, and so on.
    Voices tomatoPlacedCorrectlyLocalizedVO;
    Voices broccoliPlacedCorrectlyLocalizedVO;
    Voices carrotPlacedCorrectlyLocalizedVO;
    Voices cornPlacedCorrectlyLocalizedVO;

    AudioClips introVO, inactivityVO, roundCompletedVO;
    std::array<AudioClips, 4> placedCorrectlyVO;  // by kind

    BOOST_DESCRIBE_CLASS(VegetableSortingAudioManager, (BaseSortingAudioManager), (), (),
                         (music, roundCompleteSFX, itemPlacedCorrectlySFX, itemPlacedIncorrectlySFX,
                          introLocalizedVO, inactivityLocalizedVO, roundCompletedLocalizedVO,
                          tomatoPlacedCorrectlyLocalizedVO, broccoliPlacedCorrectlyLocalizedVO,
                          carrotPlacedCorrectlyLocalizedVO, cornPlacedCorrectlyLocalizedVO))
};

}  // namespace Varrow::Tindle

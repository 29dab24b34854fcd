#pragma once

#include "engines/sorting/BaseSortingAudioManager.h"

namespace Varrow::Tindle::Sorting {

// What all voices of a sorting activity have in common: the music, a welcome, a prompt for who hesitates, and
// the sounds of things that are sorted.
class SortingVoice : public Fenn::Sorting::BaseSortingAudioManager {
public:
    void OnStart() override;

    Task<> Initialise(CancellationToken token) override;
    Task<> PlayIntroAudio(CancellationToken token) override;
    void PlayRoundCompleteAudio() override;
    void PlayItemPlacedIncorrectlyAudio() override;
    void PlayInactivityAudio() override;

protected:
    using AudioType = Fenn::AudioManager::AudioManager::AudioType;
    using PlaybackType = Fenn::AudioManager::AudioManager::PlaybackType;
    using SpokenLines = Fenn::AudioManager::SpokenLines;

    SourceLease Say(const AudioClips& lines);  // any one of them, if there are some
    void PlayItemPlacedCorrectlySound();

    SpokenLines introLocalizedVO;
    SpokenLines introPromptLocalizedVO;  // while the child may begin already

private:
    std::shared_ptr<AudioClip> music;
    std::shared_ptr<AudioClip> roundCompleteSFX;
    AudioClips itemPlacedCorrectlySFX;
    std::shared_ptr<AudioClip> itemPlacedIncorrectlySFX;
    SpokenLines inactivityLocalizedVO;
    SpokenLines roundCompletedLocalizedVO;

    BOOST_DESCRIBE_CLASS(SortingVoice, (BaseSortingAudioManager), (),
                         (introLocalizedVO, introPromptLocalizedVO),
                         (music, roundCompleteSFX, itemPlacedCorrectlySFX, itemPlacedIncorrectlySFX,
                          inactivityLocalizedVO, roundCompletedLocalizedVO))
};

}  // namespace Varrow::Tindle::Sorting

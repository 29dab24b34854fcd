#pragma once

#include "presentation/audio_manager/SpokenLines.h"

namespace Varrow::Tindle::Toboggan {

// All that is spoken on the hill, its music, and its sounds. What is awaited lasts as long as the line.
class TobogganGameAudioManager : public Behaviour {
public:
    Task<> Initialisation();  // loads everything spoken, and starts the music

    Task<> PlayIntro() { return PlayAny(introVO, Lifetime()); }
    Task<> PlaySlopeSelectionPrompt(CancellationToken token) {
        return PlayAny(promptSlopeSelectionVO, token);
    }
    Task<> PlayInactivity(CancellationToken token) { return PlayAny(inactivityVO, token); }
    Task<> PlayTobogganInteractAsync(CancellationToken token) { return PlayAny(tobogganInteractVO, token); }
    Task<> PlayTobogganRunCompleted(CancellationToken token) {
        return audioManager->Praise(tobogganRunCompletedVO, token);
    }

    void SlopePlacedVO();
    void PlaceFinalSlopeVO();
    void PlaySFX(const std::shared_ptr<AudioClip>& clip);

private:
    using AudioClips = Fenn::AudioManager::AudioClips;
    using SpokenLines = Fenn::AudioManager::SpokenLines;
    using AudioType = Fenn::AudioManager::AudioManager::AudioType;
    using PlaybackType = Fenn::AudioManager::AudioManager::PlaybackType;

    Task<> PlayAny(const AudioClips& clips, CancellationToken token);

    std::shared_ptr<AudioClip> music;
    SpokenLines introVO;
    SpokenLines promptSlopeSelectionVO;
    SpokenLines inactivityVO;
    SpokenLines placedSlopeVO;
    SpokenLines placeFinalSlopeVO;
    SpokenLines tobogganRunCompletedVO;
    SpokenLines tobogganInteractVO;
    Service<Fenn::AudioManager::AudioManager> audioManager;

    BOOST_DESCRIBE_CLASS(TobogganGameAudioManager, (Behaviour), (), (),
                         (music, introVO, promptSlopeSelectionVO, inactivityVO, placedSlopeVO,
                          placeFinalSlopeVO, tobogganRunCompletedVO, tobogganInteractVO, audioManager))
};

}  // namespace Varrow::Tindle::Toboggan

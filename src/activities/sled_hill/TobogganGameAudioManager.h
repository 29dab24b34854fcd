#pragma once

#include "presentation/audio_manager/AudioManager.h"
#include "presentation/audio_manager/LocalisedVOLoader.h"

namespace Varrow::Tindle::Toboggan {

// All that is spoken on the hill, its music, and its sounds. What is awaited lasts as long as the line.
class TobogganGameAudioManager : public Behaviour {
public:
    Task<> Initialisation();  // loads everything spoken, and starts the music

    Task<> PlayIntro() { return PlayAny(introClips, Lifetime()); }
    Task<> PlaySlopeSelectionPrompt(CancellationToken token) {
        return PlayAny(promptSlopeSelectionClips, token);
    }
    Task<> PlayInactivity(CancellationToken token) { return PlayAny(inactivityClips, token); }
    Task<> PlayTobogganInteractAsync(CancellationToken token) {
        return PlayAny(tobogganInteractClips, token);
    }
    Task<> PlayTobogganRunCompleted(CancellationToken token) {
        return PlayAny(tobogganRunCompletedClips, token);
    }

    void SlopePlacedVO();
    void PlaceFinalSlopeVO();
    void PlaySFX(const std::shared_ptr<AudioClip>& clip);

private:
    using AudioClips = Fenn::AudioManager::AudioClips;
    using AudioType = Fenn::AudioManager::AudioManager::AudioType;
    using PlaybackType = Fenn::AudioManager::AudioManager::PlaybackType;

    Task<> PlayAny(const AudioClips& clips, CancellationToken token);

    std::shared_ptr<AudioClip> music;
    std::vector<LocalisedReference> introVO;
    std::vector<LocalisedReference> promptSlopeSelectionVO;
    std::vector<LocalisedReference> inactivityVO;
    std::vector<LocalisedReference> placedSlopeVO;
    LocalisedReference placeFinalSlopeVO;
    std::vector<LocalisedReference> tobogganRunCompletedVO;
    std::vector<LocalisedReference> tobogganInteractVO;
    Service<Fenn::AudioManager::AudioManager> audioManager;

    AudioClips introClips;
    AudioClips promptSlopeSelectionClips;
    AudioClips inactivityClips;
    AudioClips placedSlopeClips;
    std::shared_ptr<AudioClip> placeFinalSlopeClip;
    AudioClips tobogganRunCompletedClips;
    AudioClips tobogganInteractClips;

    BOOST_DESCRIBE_CLASS(TobogganGameAudioManager, (Behaviour), (), (),
                         (music, introVO, promptSlopeSelectionVO, inactivityVO, placedSlopeVO,
                          placeFinalSlopeVO, tobogganRunCompletedVO, tobogganInteractVO, audioManager))
};

}  // namespace Varrow::Tindle::Toboggan

#pragma once

#include "platform/locales/LocalisedReference.h"
#include "presentation/audio_manager/AudioManager.h"

namespace Fenn::AudioManager {

// Speaks lines that each language has for itself: one by its place, any one, or all in order.
class LocalisedVOPlayer : public Behaviour {
public:
    // Adds the lines in the selected language to those that it has.
    Task<> LoadAudioFilesWithCancellation(CancellationToken cancellation);

    void PlayRandom();
    Task<> PlayRandomAsync();
    void PlayIndex(int index);
    void PlayAllInOrder() { Detach(PlayAllInOrderAsync()); }
    Task<> PlayAllInOrderAsync();  // ends early when this or the manager does

private:
    static constexpr auto audioType = AudioManager::AudioType::VO;
    static constexpr auto playbackType = AudioManager::PlaybackType::ONESHOT;

    OptionalService<AudioManager> audioManager;
    std::vector<LocalisedReference> localisedAudioClips;
    AudioClips loadedAudioClips;

    BOOST_DESCRIBE_CLASS(LocalisedVOPlayer, (Behaviour), (PlayRandom, PlayIndex, PlayAllInOrder), (),
                         (audioManager, localisedAudioClips))
};

}  // namespace Fenn::AudioManager

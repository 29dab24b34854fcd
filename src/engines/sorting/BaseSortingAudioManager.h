#pragma once

#include "engines/sorting/SortingItem.h"
#include "presentation/audio_manager/AudioManager.h"
#include "presentation/audio_manager/SpokenLines.h"
#include "presentation/utils/InactivityHandler.h"

namespace Fenn::Sorting {

// The voice and the sounds of a sorting activity, which chooses the clips.
class BaseSortingAudioManager : public Behaviour {
public:
    using AudioClips = AudioManager::AudioClips;

    void OnUpdate() override;

    // Until the last clip has ended.
    virtual Task<> PlayVOSequentially(AudioClips audioClips, CancellationToken token);
    // The last clip stands for all that would follow; none when there is no clip.
    virtual std::shared_ptr<AudioClip> GetClip(const AudioClips& clips, int index) const;

    virtual Task<> Initialise(CancellationToken token) = 0;
    virtual Task<> PlayIntroAudio(CancellationToken token) = 0;
    virtual void PlayRoundCompleteAudio() = 0;
    virtual void PlayItemPlacedCorrectlyAudio(const SortingItem& sortingItem, int containerCount,
                                              int totalSortedCount) = 0;
    virtual void PlayItemPlacedIncorrectlyAudio() = 0;
    virtual void PlayInactivityAudio() = 0;
    virtual void PlayItemPlacedInWrongContainer() {}
    virtual float PlayGameCompleteVO() { return 0; }  // its seconds

    Task<> WaitForSilence(CancellationToken token) { return audioManager->WaitForSilence(std::move(token)); }

    // Begins to count anew, or stops. Off at first.
    void EnableInactivityTimeout(bool enabled);

protected:
    Service<AudioManager::AudioManager> audioManager;

private:
    float inactivityTimeout = 10;  // seconds
    std::shared_ptr<Utils::Inactivity::InactivityHandler> inactivity;

    BOOST_DESCRIBE_CLASS(BaseSortingAudioManager, (Behaviour), (EnableInactivityTimeout), (audioManager),
                         (inactivityTimeout))
};

}  // namespace Fenn::Sorting

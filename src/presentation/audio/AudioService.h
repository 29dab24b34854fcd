#pragma once

#include "presentation/audio/PoolAudioController.h"

namespace Olm_Core::Audio {

// Plays sounds, each on a source of its own. A sound whose clip is loaded starts in the same frame.
class AudioService {
public:
    explicit AudioService(Ref<PoolAudioController> poolAudioController)
        : _poolAudioController(std::move(poolAudioController)) {}

    // None when the data names no sound.
    AudioPlayTokenPointer PlayAudio(const AudioData& audioData, bool isLoop = false,
                                    CancellationToken cancellationToken = {}) {
        return _poolAudioController->PlayAudio(audioData, isLoop, std::move(cancellationToken));
    }

    // The token of an unknown alias has ended already. Without a layer name the sound is on the common one.
    AudioPlayTokenPointer PlayAudio(const std::string& audioReferenceAlias,
                                    const std::string& audioLayerName = {}, bool isLoop = false,
                                    CancellationToken cancellationToken = {}) {
        return _poolAudioController->PlayAudio(audioReferenceAlias, audioLayerName, isLoop,
                                               std::move(cancellationToken));
    }

    // Others' tokens are left alone. What is still loading can be stopped only if it loops; else it plays.
    void StopAudio(const AudioPlayTokenPointer& token) { _poolAudioController->StopAudio(token); }

    // Ends a sound at once, also one that is still loading.
    void DisableAudioSource(const AudioPlayTokenPointer& token) {
        if (token) token->audioSource.GiveBack();
    }

private:
    Ref<PoolAudioController> _poolAudioController;
};

// Also plays what each language has for itself.
class LocalizedAudioService : public AudioService {
public:
    using AudioService::AudioService;
    using AudioService::PlayAudio;

    // None, with a line in the log, when the selected language has no such clip.
    AudioPlayTokenPointer PlayAudio(const LocalizedAudioData& localizedData, bool isLoop = false,
                                    CancellationToken cancellationToken = {});
};

// The project's service also answers for `AudioService`; an activity's does not, so that within an activity
// the plain service is the project's.
enum class AudioScope { Project, Activity };

// Binds the audio service of a container with all that it has for itself: its clips, its sources, which are
// copies of the template, and what plays on them. What all scopes share, the project binds: an
// `IAudioClipsUsageContainer`, an `AudioConfigsContainer`, the `AudioLayersService` and an
// `IAudioMixersProvider`.
void BindAudioService(Container& container, AudioScope scope, const SceneObject& audioSourceTemplate);

}  // namespace Olm_Core::Audio

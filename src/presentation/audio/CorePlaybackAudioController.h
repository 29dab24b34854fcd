#pragma once

#include "presentation/audio/AudioClipsLoader.h"
#include "presentation/audio/AudioData.h"
#include "presentation/audio/AudioLayersScopeContainer.h"
#include "presentation/audio/AudioMixersProvider.h"

namespace Olm_Core::Audio {

// Plays sounds on sources that are lent to it. Each source is given back at the end of its sound, whatever
// has brought that about; with the controller's container all of them end.
class CorePlaybackAudioController : public Living, public Disposable {
public:
    // The token is there at once, while the clip may still have to be loaded.
    AudioPlayTokenPointer PlayAudio(const AudioData& audioData, bool isLoop, SourceLease audioSource,
                                    CancellationToken cancellationToken = {});

    // Others' tokens are left alone. What is still loading can be stopped only if it loops; else it plays.
    void StopAudio(const AudioPlayTokenPointer& token);

    // Of all sounds that play; those that are still loading go on.
    void PauseAllAudioPlaybacks();
    void UnpauseAllAudioPlaybacks();

    // In all scopes.
    void MuteAudioLayer(const std::string& name) { _audioLayersService->MuteAudioLayer(name); }
    void UnmuteAudioLayer(const std::string& name) { _audioLayersService->UnmuteAudioLayer(name); }

    Listeners<AudioPlayTokenPointer> OnAudioEnded() { return Listeners(audioEnded); }

    void Dispose() override;

protected:
    AudioPlayTokenPointer PlayAudio(AudioPlayPlan plan);

private:
    Task<> PrepareAndPlayAudioClip(AudioPlayTokenPointer token);
    Task<std::shared_ptr<AudioClip>> PrepareAudioClip(AudioPlayTokenPointer token);
    void TryToUnloadAudioClip(AudioPlayTokenPointer token);

    Service<IAudioClipsUsageContainer> _audioClipsUsageContainer;
    Service<IAudioClipsLoader> _audioClipLoader;
    Service<IAudioMixersProvider> _audioMixersProvider;
    Service<Services::AudioLayersService> _audioLayersService;
    Service<AudioLayersScopeContainer> _audioLayersController;
    std::vector<AudioPlayTokenPointer> _audioPlaybacks;  // in the order in which they were asked for
    Signal<AudioPlayTokenPointer> audioEnded;

    BOOST_DESCRIBE_CLASS(CorePlaybackAudioController, (), (), (),
                         (_audioClipsUsageContainer, _audioClipLoader, _audioMixersProvider,
                          _audioLayersService, _audioLayersController))
};

}  // namespace Olm_Core::Audio

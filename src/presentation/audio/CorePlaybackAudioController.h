#pragma once

#include "presentation/audio/AudioClipsLoader.h"
#include "presentation/audio/AudioData.h"
#include "presentation/audio/AudioLayersScopeContainer.h"
#include "presentation/audio/AudioMixersProvider.h"

namespace Olm_Core::Audio {

// Plays sounds on sources that are lent to it. Each source is given back at the end of its sound, whatever
// has brought that about; with the controller's container all of them end.
class CorePlaybackAudioController : public platform::Living, public platform::Disposable {
public:
    // The token is there at once, while the clip may still have to be loaded.
    AudioPlayTokenPointer PlayAudio(const AudioData& audioData, bool isLoop,
                                    platform::SourceLease audioSource,
                                    platform::CancellationToken cancellationToken = {});

    // Others' tokens are left alone. What is still loading can be stopped only if it loops; else it plays.
    void StopAudio(const AudioPlayTokenPointer& token);

    // Of all sounds that play; those that are still loading go on.
    void PauseAllAudioPlaybacks();
    void UnpauseAllAudioPlaybacks();

    // In all scopes.
    void MuteAudioLayer(const std::string& name) { _audioLayersService->MuteAudioLayer(name); }
    void UnmuteAudioLayer(const std::string& name) { _audioLayersService->UnmuteAudioLayer(name); }

    platform::Listeners<AudioPlayTokenPointer> OnAudioEnded() { return platform::Listeners(audioEnded); }

    void Dispose() override;

protected:
    AudioPlayTokenPointer PlayAudio(AudioPlayPlan plan);

private:
    platform::Task<> PrepareAndPlayAudioClip(AudioPlayTokenPointer token);
    platform::Task<std::shared_ptr<platform::AudioClip>> PrepareAudioClip(AudioPlayTokenPointer token);
    void TryToUnloadAudioClip(AudioPlayTokenPointer token);

    platform::Ref<IAudioClipsUsageContainer> _audioClipsUsageContainer;
    platform::Ref<IAudioClipsLoader> _audioClipLoader;
    platform::Ref<IAudioMixersProvider> _audioMixersProvider;
    platform::Ref<Services::AudioLayersService> _audioLayersService;
    platform::Ref<AudioLayersScopeContainer> _audioLayersController;
    std::vector<AudioPlayTokenPointer> _audioPlaybacks;  // in the order in which they were asked for
    platform::Signal<AudioPlayTokenPointer> audioEnded;

    BOOST_DESCRIBE_CLASS(CorePlaybackAudioController, (), (), (),
                         (_audioClipsUsageContainer, _audioClipLoader, _audioMixersProvider,
                          _audioLayersService, _audioLayersController))
    friend void Mark(platform::Marks<CorePlaybackAudioController>& marks);
};

}  // namespace Olm_Core::Audio

#pragma once

#include <map>

#include "presentation/audio/AudioLayersService.h"

namespace Varrow::Tindle::Audio {

class IAudioVolumeControl {
public:
    virtual ~IAudioVolumeControl() = default;
    virtual void ChangeAudioGroupVolume(const std::string& audioMixerName, float volume) = 0;
    virtual void MuteAll(bool isMuted) = 0;
};

// The volumes that the mixer exposes by name. They are given from 0 to 1, where 0 is very quiet; only muting
// is silence.
class AudioMixerController : public IAudioVolumeControl, public Living {
public:
    AudioMixerController(std::shared_ptr<AudioMixer> audioMixer,
                         Ref<Olm_Core::Audio::Services::AudioLayersService> audioLayersService);

    void ChangeAudioGroupVolume(const std::string& audioMixerName, float volume) override;
    static float CalculateVolumeInDecibels(float volume);

    // All sounds that name no layer.
    void MuteAll(bool isMuted) override;

    // Unmuted, a volume is what it was at the start of the app.
    void SetMixerVolumeMuteState(const std::string& mixerExposedName, bool muteState);

    // Over unscaled seconds; a cancelled one stays where it is.
    Task<> FadeVolume(std::string mixerExposedName, float targetVolume, float duration,
                      CancellationToken cancellationToken = {});

private:
    std::optional<float> FindParameter(const std::string& name) const;

    Ref<Olm_Core::Audio::Services::AudioLayersService> _audioLayersService;
    std::map<std::string, float> _mixerExposedVolumeInitialValues;  // decibels
    std::shared_ptr<AudioMixer> _audioMixer;
};

}  // namespace Varrow::Tindle::Audio

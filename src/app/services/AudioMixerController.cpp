/*
 * Sets mixer volumes by name, turning a linear volume into decibels. The constructor notes the
 * starting levels, which unmuting puts back. Fades write through ChangeAudioGroupVolume, whereas
 * SetMixerVolumeMuteState writes decibels directly and MuteAll goes to the layers service. Without
 * a mixer FindParameter finds nothing, so fading and muting by name do nothing, and
 * ChangeAudioGroupVolume logs an error.
 */
#include "app/services/AudioMixerController.h"

#include <algorithm>
#include <cmath>

#include "platform/base/Log.h"
#include "platform/base/Maths.h"

namespace Varrow::Tindle::Audio {

static constexpr float mutedDecibels = -80;

AudioMixerController::AudioMixerController(
    std::shared_ptr<AudioMixer> audioMixer,
    Ref<Olm_Core::Audio::Services::AudioLayersService> audioLayersService)
    : _audioLayersService(std::move(audioLayersService)), _audioMixer(std::move(audioMixer)) {
    // A name that the mixer lacks gets no entry.
    for (const char* name : {"MasterVolume", "MusicVolume", "SFXVolume", "VOVolume"})
        if (const auto decibels = FindParameter(name)) _mixerExposedVolumeInitialValues[name] = *decibels;
}

std::optional<float> AudioMixerController::FindParameter(const std::string& name) const {
    return _audioMixer ? _audioMixer->FindParameter(name) : std::nullopt;
}

float AudioMixerController::CalculateVolumeInDecibels(float volume) {
    // The clamp keeps the logarithm finite: 1 gives 0 dB, 0.5 about -6, and 0 gives -60, which is
    // still above mutedDecibels.
    return 20 * std::log10(std::clamp(volume, 0.001f, 1.0f));
}

void AudioMixerController::ChangeAudioGroupVolume(const std::string& audioMixerName, float volume) {
    if (!_audioMixer || !_audioMixer->SetParameter(audioMixerName, CalculateVolumeInDecibels(volume)))
        Log::Error("[AudioMixerController] Cannot find audio exposed parameter with name " + audioMixerName);
}

void AudioMixerController::MuteAll(bool isMuted) {
    isMuted ? _audioLayersService->MuteAudioLayer("") : _audioLayersService->UnmuteAudioLayer("");
}

void AudioMixerController::SetMixerVolumeMuteState(const std::string& mixerExposedName, bool muteState) {
    if (!FindParameter(mixerExposedName)) return;
    const auto initial = _mixerExposedVolumeInitialValues.find(mixerExposedName);
    // A parameter whose start was not noted goes back to 0 dB, which is unity gain.
    const float unmuted = initial == _mixerExposedVolumeInitialValues.end() ? 0 : initial->second;
    static_cast<void>(_audioMixer->SetParameter(mixerExposedName, muteState ? mutedDecibels : unmuted));
}

Task<> AudioMixerController::FadeVolume(std::string mixerExposedName, float targetVolume, float duration,
                                        CancellationToken cancellationToken) {
    const std::optional<float> decibels = FindParameter(mixerExposedName);
    if (!decibels) co_return;
    // Undoes the decibel formula, so the fade runs on linear volume: from -20 dB it starts at 0.1,
    // and halfway to 0.5 it is at 0.3.
    const float start = std::pow(10.0f, *decibels / 20);
    for (float elapsed = 0; elapsed < duration; co_await NextFrame()) {
        if (cancellationToken.IsCancelled()) co_return;
        elapsed += The<Clock>().UnscaledDelta();
        ChangeAudioGroupVolume(mixerExposedName,
                               Lerp(start, targetVolume, std::min(elapsed / duration, 1.0f)));
    }
    // Lands exactly on the target, and does so at once when the duration is zero or less.
    ChangeAudioGroupVolume(mixerExposedName, targetVolume);
}

}  // namespace Varrow::Tindle::Audio

/*
 * Scene components that start and stop sounds through the audio services and remember the token of
 * the latest one. PlayAudio asks HasClip first and then stores the token it gets; StopAudio takes
 * that token out and passes it on only while it is valid. The 2D players leave the source to
 * AudioService, while the 3D ones lend the one on their own object. Event actions, waking and
 * triggers all end in these same methods.
 */
#include "presentation/audio/AudioPlayers.h"

#include <fmt/format.h>

#include "platform/base/Log.h"
#include "platform/description/Register.h"
#include "platform/physics/Collider.h"

PLATFORM_REGISTER(Olm_Core::Audio::AudioPlayers::BaseAudio)
PLATFORM_REGISTER(Olm_Core::Audio::AudioPlayers::AudioPlayer)
PLATFORM_REGISTER(Olm_Core::Audio::AudioPlayers::CoreSoundPlayer2D)
PLATFORM_REGISTER(Olm_Core::Audio::AudioPlayers::UISoundPlayer)
PLATFORM_REGISTER(Olm_Core::Audio::AudioPlayers::CoreSoundPlayer3D)
PLATFORM_REGISTER(Olm_Core::Audio::AudioPlayers::AmbientSoundPlayer)
PLATFORM_REGISTER(Olm_Core::Audio::Player::PlayerAudioListiner)

namespace Olm_Core::Audio::AudioPlayers {

static std::string ClassOf(const Component& component) {
    return std::string(SimpleName(TypeName(*component.Kind().info)));
}

void BaseAudio::OnWake() {
    // This only reports, and the component stays in use. The config is checked first, since
    // without one no index can lead to a clip.
    if (!_audioData.IsAudioGroupConfigSet())
        Log::Error(
            fmt::format("[{}] Awake failed, cuz AudioConfig is null or empty on {}", ClassOf(*this), Name()));
    else if (!_audioData.IsAudioClipValid())
        Log::Error(fmt::format("[{}] Awake failed, cuz '_audioData.AudioClipID ' has not been set on {}",
                               ClassOf(*this), Name()));
}

bool BaseAudio::HasClip() const {
    if (!_audioData.AudioClipID().empty()) return true;
    Log::Error(fmt::format("[{}] Audio Clip is not set!", ClassOf(*this)));
    return false;
}

AudioPlayTokenPointer CoreSoundPlayer2D::PlayAudio() {
    // Returning early leaves the stored token as it is, so a sound started before can still be
    // stopped.
    if (!HasClip()) return nullptr;
    return _audioPlayToken = _soundController2D->PlayAudio(GetAudioData());
}

void CoreSoundPlayer2D::StopAudio() {
    // The field is emptied before the call, so a second StopAudio finds nothing to stop.
    const AudioPlayTokenPointer latest = std::exchange(_audioPlayToken, nullptr);
    if (latest && latest->IsValid()) _soundController2D->StopAudio(latest);
}

void UISoundPlayer::OnWake() {
    CoreSoundPlayer2D::OnWake();
    // The event action is optional; without one the sound plays only when PlayAudio is called.
    if (!_eventAction) return;
    _eventAction->Init();
    _eventAction->OnActionStarted().Add(this, &UISoundPlayer::PlayAudio);
}

AudioPlayTokenPointer CoreSoundPlayer3D::PlayAudio() {
    if (!HasClip()) return nullptr;
    // The object must have an AudioSource, which is lent to the controller for this playing.
    const Ref<AudioSource> source = Object().Find<AudioSource>();
    return audioPlayToken = _audioController->PlayAudio(GetAudioData(), _isLoopSound, source->Lend());
}

void CoreSoundPlayer3D::StopAudio() {
    const AudioPlayTokenPointer latest = std::exchange(audioPlayToken, nullptr);
    if (latest && latest->IsValid()) _audioController->StopAudio(latest);
}

Ref<AudioSource> CoreSoundPlayer3D::GetAudioSource() const {
    // StopAudio empties the token, so asking after a stop also ends in the error line.
    if (audioPlayToken) return audioPlayToken->audioSource.Source();
    Log::Error("GetAudioSource error: audio play token is null");
    return nullptr;
}

void AmbientSoundPlayer::OnWake() {
    CoreSoundPlayer3D::OnWake();
    if (_invokeType == AmbientInvokeType::AlwaysPlaying) PlayAudio();
}

bool AmbientSoundPlayer::ReactsTo(const Collider& other) const {
    // Entering and leaving go by the same test. With AlwaysPlaying or Manual a listener who leaves
    // the trigger does not stop the sound, and a collider whose object has no PlayerAudioListiner
    // changes nothing.
    return _invokeType == AmbientInvokeType::OnVolumeEnterPlaying &&
           other.Object().Find<Player::PlayerAudioListiner>();
}

void AmbientSoundPlayer::OnTriggerEnter(Collider& other) {
    if (ReactsTo(other)) EnterTriggerHandle();
}

void AmbientSoundPlayer::OnTriggerExit(Collider& other) {
    if (ReactsTo(other)) EmergencyStopPlayer();
}

}  // namespace Olm_Core::Audio::AudioPlayers

/*
 * Plays clips from a list through the audio manager, at random or by index, and keeps the lease of
 * the latest sound, on which stopping, toggling and volume changes act.
 */
#include "presentation/audio_manager/SoundPlayer.h"

#include <fmt/format.h>

#include "platform/base/Log.h"
#include "platform/description/Register.h"
#include "platform/runtime/Random.h"

PLATFORM_REGISTER(Varrow::Tindle::SoundPlayer)

namespace Varrow::Tindle {

void SoundPlayer::OnEnable() {
    if (playOnEnable && !playOnAwake) Play();
}

void SoundPlayer::OnStart() {
    if (playOnAwake && !playOnEnable) Play();
}

void SoundPlayer::Play() {
    // An empty list is left out, as there is no index to draw.
    if (!audioClips.empty()) Play(The<Random>().Whole(0, int(audioClips.size())));
}

void SoundPlayer::Play(int index) {
    // A bad index throws from at(), but only when there is a manager.
    if (audioManager) audioSource = audioManager->Play(audioClips.at(index), audioType, playbackType, volume);
}

void SoundPlayer::Toggle(bool enable) {
    if (!enable) return audioSource.Stop();
    audioSource ? audioSource.Play() : Play(0);
}

void SoundPlayer::SetVolume(float newVolume) {
    if (!audioSource) return Log::Warning(fmt::format("No audio source on sound player ({})", NameOf(this)));
    audioSource.SetVolume(newVolume);
}

}  // namespace Varrow::Tindle

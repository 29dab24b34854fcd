/*
 * Feeds waiting clips one at a time to the audio source on the same object, as soon as that source
 * has been silent for long enough.
 */
#include "presentation/audio_manager/AudioQueue.h"

#include "platform/description/Register.h"
#include "platform/objects/SceneObject.h"

PLATFORM_REGISTER(Fenn::AudioManager::AudioQueue)

namespace Fenn::AudioManager {

void AudioQueue::OnWake() { audioSource = Object().Find<AudioSource>(); }

void AudioQueue::OnUpdate() {
    const bool isPlaying = audioSource->IsPlaying();
    // The count starts at the largest float, so the first clip does not wait out the pause.
    silence = isPlaying ? 0 : silence + The<Clock>().Delta();
    if (clipQueue.empty() || isPlaying || silence < pause) return;
    audioSource->SetClip(std::move(clipQueue.front()));
    clipQueue.pop_front();
    audioSource->Play();
}

}  // namespace Fenn::AudioManager

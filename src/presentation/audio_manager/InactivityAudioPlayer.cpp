/*
 * Drives an inactivity handler from the frame updates and lets the derived class answer when it
 * reports inactivity. The first CountAnew makes the handler; until then, enabling and updating do
 * nothing.
 */
#include "presentation/audio_manager/InactivityAudioPlayer.h"

#include "platform/base/Log.h"
#include "platform/description/Register.h"

PLATFORM_REGISTER(Fenn::AudioManager::InactivityPrompter)
PLATFORM_REGISTER(Fenn::AudioManager::InactivityAudioPlayer)

namespace Fenn::AudioManager {

void InactivityPrompter::OnEnable() {
    // The derived class decides when the first count begins, so enabling restarts a count but does
    // not create one.
    if (inactivityHandler) CountAnew();
}

void InactivityPrompter::OnStart() {
    CheckManager();
    CountAnew();
}

void InactivityPrompter::CheckManager() const {
    if (!audioManager) Log::Error("No audio manager assigned.");
}

void InactivityPrompter::OnUpdate() {
    if (inactivityHandler) inactivityHandler->Tick();
}

void InactivityPrompter::CountAnew() {
    // Later calls restart the same handler, so the listener is added just once.
    if (inactivityHandler) return inactivityHandler->Start();
    inactivityHandler = std::make_shared<Utils::Inactivity::InactivityHandler>(inactivityTimeout);
    inactivityHandler->OnInactivity().Add(this, &InactivityPrompter::OnInactivity);
}

std::shared_ptr<AudioClip> InactivityPrompter::PlayRandomClip(const AudioClips& clips) {
    if (!audioManager) return nullptr;
    return audioManager->PlayRandom(clips, AudioManager::AudioType::VO, AudioManager::PlaybackType::ONESHOT)
        .Clip();
}

void InactivityAudioPlayer::OnInactivity() {
    // Without a manager the clip is null, and nobody is told of a sound that did not play.
    if (const auto played = PlayRandomClip(inactivityAudioClips)) OnAudioPlayed.Raise(played);
}

}  // namespace Fenn::AudioManager

/*
 * Plays a random one of the loaded clips through the audio manager and keeps its lease, on which
 * both stopping and the check for overlapping plays rely.
 */
#include "presentation/audio_manager/LocalisedSoundPlayer.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(Fenn::AudioManager::LocalisedClipsPlayer)
PLATFORM_REGISTER(Fenn::AudioManager::LocalisedSoundPlayer)
PLATFORM_REGISTER(Fenn::AudioManager::SoundPlayerAvailableAfterPlay)

namespace Fenn::AudioManager {

void LocalisedClipsPlayer::Play() {
    if (audioManager && !localisedAudioClips.clips.empty())
        audioSource = audioManager->PlayRandom(localisedAudioClips, audioType, playbackType);
}

void SoundPlayerAvailableAfterPlay::Play() {
    // A call that comes while the last sound plays is dropped, not kept for later.
    if (!audioSource.IsPlaying()) LocalisedClipsPlayer::Play();
}

}  // namespace Fenn::AudioManager

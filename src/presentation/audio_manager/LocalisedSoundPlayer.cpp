#include "presentation/audio_manager/LocalisedSoundPlayer.h"

#include "platform/description/Register.h"
#include "presentation/audio_manager/LocalisedVOLoader.h"

PLATFORM_REGISTER(Fenn::AudioManager::LocalisedClipsPlayer)
PLATFORM_REGISTER(Fenn::AudioManager::LocalisedSoundPlayer)
PLATFORM_REGISTER(Fenn::AudioManager::SoundPlayerAvailableAfterPlay)

namespace Fenn::AudioManager {

Task<> LocalisedClipsPlayer::LoadClips() {
    audioClips = co_await LocalisedVOLoader::LoadAudioFilesAsync(localisedAudioClips, Lifetime());
}

void LocalisedClipsPlayer::Play() {
    if (audioClips && audioManager)
        audioSource = audioManager->PlayRandom(*audioClips, audioType, playbackType);
}

void SoundPlayerAvailableAfterPlay::Play() {
    if (!audioSource.IsPlaying()) LocalisedClipsPlayer::Play();
}

}  // namespace Fenn::AudioManager

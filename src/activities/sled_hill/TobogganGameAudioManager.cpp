#include "activities/sled_hill/TobogganGameAudioManager.h"

PLATFORM_REGISTER(Varrow::Tindle::Toboggan::TobogganGameAudioManager)

namespace Varrow::Tindle::Toboggan {

using Fenn::AudioManager::LocalisedVOLoader;

Task<> TobogganGameAudioManager::Initialisation() {
    const CancellationToken lifetime = Lifetime();
    const auto intro = LocalisedVOLoader::LoadAudioFilesAsync(introVO, lifetime);
    const auto selection = LocalisedVOLoader::LoadAudioFilesAsync(promptSlopeSelectionVO, lifetime);
    const auto inactivity = LocalisedVOLoader::LoadAudioFilesAsync(inactivityVO, lifetime);
    const auto placed = LocalisedVOLoader::LoadAudioFilesAsync(placedSlopeVO, lifetime);
    const auto final = LocalisedVOLoader::LoadAudioFileAsync(placeFinalSlopeVO, lifetime);
    const auto completed = LocalisedVOLoader::LoadAudioFilesAsync(tobogganRunCompletedVO, lifetime);
    const auto interact = LocalisedVOLoader::LoadAudioFilesAsync(tobogganInteractVO, lifetime);
    introClips = co_await intro;
    promptSlopeSelectionClips = co_await selection;
    inactivityClips = co_await inactivity;
    placedSlopeClips = co_await placed;
    placeFinalSlopeClip = co_await final;
    tobogganRunCompletedClips = co_await completed;
    tobogganInteractClips = co_await interact;
    lifetime.ThrowIfCancelled();
    audioManager->Play(music, AudioType::MUSIC, PlaybackType::LOOP);
}

Task<> TobogganGameAudioManager::PlayAny(const AudioClips& clips, CancellationToken token) {
    return audioManager->PlayRandomAsync(clips, AudioType::VO, token);
}

void TobogganGameAudioManager::SlopePlacedVO() {
    audioManager->PlayRandom(placedSlopeClips, AudioType::VO, PlaybackType::ONESHOT);
}

void TobogganGameAudioManager::PlaceFinalSlopeVO() { audioManager->Play(placeFinalSlopeClip, AudioType::VO); }

void TobogganGameAudioManager::PlaySFX(const std::shared_ptr<AudioClip>& clip) {
    audioManager->Play(clip, AudioType::SFX);
}

}  // namespace Varrow::Tindle::Toboggan

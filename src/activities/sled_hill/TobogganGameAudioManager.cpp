#include "activities/sled_hill/TobogganGameAudioManager.h"

PLATFORM_REGISTER(Varrow::Tindle::Toboggan::TobogganGameAudioManager)

namespace Varrow::Tindle::Toboggan {

Task<> TobogganGameAudioManager::Initialisation() {
    co_await Fenn::AudioManager::LoadLines(*this, Lifetime());
    audioManager->Play(music, AudioType::MUSIC, PlaybackType::LOOP);
}

Task<> TobogganGameAudioManager::PlayAny(const AudioClips& clips, CancellationToken token) {
    return audioManager->PlayRandomAsync(clips, AudioType::VO, token);
}

void TobogganGameAudioManager::SlopePlacedVO() {
    audioManager->PlayRandom(placedSlopeVO, AudioType::VO, PlaybackType::ONESHOT);
}

void TobogganGameAudioManager::PlaceFinalSlopeVO() {
    audioManager->Play(placeFinalSlopeVO.Clip(), AudioType::VO);
}

void TobogganGameAudioManager::PlaySFX(const std::shared_ptr<AudioClip>& clip) {
    audioManager->Play(clip, AudioType::SFX);
}

}  // namespace Varrow::Tindle::Toboggan

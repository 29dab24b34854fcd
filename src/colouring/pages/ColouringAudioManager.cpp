#include "colouring/pages/ColouringAudioManager.h"

PLATFORM_REGISTER(Fenn::Colouring::ColouringAudioManager)

namespace Fenn::Colouring {

using AudioType = AudioManager::AudioManager::AudioType;
using PlaybackType = AudioManager::AudioManager::PlaybackType;

Task<> ColouringAudioManager::Initialize() {
    if (backgroundMusic) audioManager->Play(backgroundMusic, AudioType::MUSIC, PlaybackType::LOOP);
    co_await AudioManager::LoadLines(*this, Lifetime());
    inactivityAudioClips = inactivityAudios;
    colourSelectionRequiredAudioClips = colourSelectionRequiredAudios;
    colourFillRequiredAudioClips = colourFillRequiredAudios;
    repeatedColourFillsAudioClips = repeatedColourFillsAudios;
}

void ColouringAudioManager::PlayVoice(const Clips& clips, int index) {
    if (index >= 0 && index < int(clips.size())) audioManager->Play(clips[index], AudioType::VO);
}

void ColouringAudioManager::PlaySound(const std::shared_ptr<AudioClip>& clip) {
    if (clip) audioManager->Play(clip, AudioType::SFX);
}

}  // namespace Fenn::Colouring

#include "colouring/pages/ColouringAudioManager.h"

PLATFORM_REGISTER(Fenn::Colouring::ColouringAudioManager)

namespace Fenn::Colouring {

using AudioManager::LocalisedVOLoader;
using AudioType = AudioManager::AudioManager::AudioType;
using PlaybackType = AudioManager::AudioManager::PlaybackType;

Task<> ColouringAudioManager::Initialize() {
    if (backgroundMusic) audioManager->Play(backgroundMusic, AudioType::MUSIC, PlaybackType::LOOP);
    const auto load = [this](const Voices& voices) {
        return LocalisedVOLoader::LoadAudioFilesAsync(voices, Lifetime());
    };
    const Task<Clips> inactivity = load(inactivityAudios), selection = load(colourSelectionRequiredAudios),
                      fill = load(colourFillRequiredAudios), praise = load(repeatedColourFillsAudios),
                      colours = load(colorsAudios), pages = load(pageInitAudios);
    inactivityAudioClips = co_await inactivity;
    colourSelectionRequiredAudioClips = co_await selection;
    colourFillRequiredAudioClips = co_await fill;
    repeatedColourFillsAudioClips = co_await praise;
    colorsAudioClips = co_await colours;
    pageInitAudioClips = co_await pages;
}

void ColouringAudioManager::PlayVoice(const Clips& clips, int index) {
    if (index >= 0 && index < int(clips.size())) audioManager->Play(clips[index], AudioType::VO);
}

void ColouringAudioManager::PlaySound(const std::shared_ptr<AudioClip>& clip) {
    if (clip) audioManager->Play(clip, AudioType::SFX);
}

}  // namespace Fenn::Colouring

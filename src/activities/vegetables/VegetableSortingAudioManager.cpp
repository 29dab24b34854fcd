#include "activities/vegetables/VegetableSortingAudioManager.h"

PLATFORM_REGISTER(Varrow::Tindle::VegetableSortingAudioManager)

namespace Varrow::Tindle {

using Fenn::AudioManager::LocalisedVOLoader;
using AudioType = Fenn::AudioManager::AudioManager::AudioType;
using PlaybackType = Fenn::AudioManager::AudioManager::PlaybackType;

void VegetableSortingAudioManager::OnStart() {
    audioManager->Play(music, AudioType::MUSIC, PlaybackType::LOOP);
}

Task<> VegetableSortingAudioManager::Initialise(CancellationToken token) {
    std::vector<Task<AudioClips>> loads;
    for (const Voices* voices : {&introLocalizedVO, &inactivityLocalizedVO, &roundCompletedLocalizedVO,
                                 &tomatoPlacedCorrectlyLocalizedVO, &broccoliPlacedCorrectlyLocalizedVO,
                                 &carrotPlacedCorrectlyLocalizedVO, &cornPlacedCorrectlyLocalizedVO})
        loads.push_back(LocalisedVOLoader::LoadAudioFilesAsync(*voices, token));
    const std::vector<AudioClips> loaded = co_await WhenAll(std::move(loads));
    introVO = loaded[0];
    inactivityVO = loaded[1];
    roundCompletedVO = loaded[2];
    std::copy(loaded.begin() + 3, loaded.end(), placedCorrectlyVO.begin());
}

Task<> VegetableSortingAudioManager::PlayIntroAudio(CancellationToken token) {
    co_await PlayVOSequentially(introVO, token);
    EnableInactivityTimeout(true);
}

void VegetableSortingAudioManager::PlayRoundCompleteAudio() {
    audioManager->Play(roundCompleteSFX, AudioType::SFX);
    audioManager->PlayRandom(roundCompletedVO, AudioType::VO, PlaybackType::ONESHOT);
}

void VegetableSortingAudioManager::PlayItemPlacedCorrectlyAudio(const Fenn::Sorting::SortingItem& sortingItem,
                                                                int containerCount, int) {
    const int kind = sortingItem.ID, index = containerCount - 1;
    if (kind < 0 || kind >= int(placedCorrectlyVO.size())) return;
    audioManager->PlayRandom(itemPlacedCorrectlySFX, AudioType::SFX, PlaybackType::ONESHOT);
    if (const auto line = GetClip(placedCorrectlyVO[size_t(kind)], index))
        audioManager->Play(line, AudioType::VO);
    else
        Log::Warning(fmt::format("Audio clip missing for index: {}, itemID: {}", index, kind));
}

void VegetableSortingAudioManager::PlayItemPlacedIncorrectlyAudio() {
    audioManager->Play(itemPlacedIncorrectlySFX, AudioType::SFX);
}

void VegetableSortingAudioManager::PlayInactivityAudio() {
    audioManager->PlayRandom(inactivityVO, AudioType::VO, PlaybackType::ONESHOT);
}

}  // namespace Varrow::Tindle

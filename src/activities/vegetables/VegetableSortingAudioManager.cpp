#include "activities/vegetables/VegetableSortingAudioManager.h"

PLATFORM_REGISTER(Varrow::Tindle::VegetableSortingAudioManager)

namespace Varrow::Tindle {

using AudioType = Fenn::AudioManager::AudioManager::AudioType;
using PlaybackType = Fenn::AudioManager::AudioManager::PlaybackType;

void VegetableSortingAudioManager::OnStart() {
    audioManager->Play(music, AudioType::MUSIC, PlaybackType::LOOP);
}

Task<> VegetableSortingAudioManager::Initialise(CancellationToken token) {
    return LoadVoices({{introLocalizedVO, introVO},
                       {inactivityLocalizedVO, inactivityVO},
                       {roundCompletedLocalizedVO, roundCompletedVO},
                       {tomatoPlacedCorrectlyLocalizedVO, placedCorrectlyVO[0]},
                       {broccoliPlacedCorrectlyLocalizedVO, placedCorrectlyVO[1]},
                       {carrotPlacedCorrectlyLocalizedVO, placedCorrectlyVO[2]},
                       {cornPlacedCorrectlyLocalizedVO, placedCorrectlyVO[3]}},
                      token);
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

#include "activities/eggs/FarmSortingAudioManager.h"

PLATFORM_REGISTER(Varrow::Tindle::FarmSortingAudioManager)

namespace Varrow::Tindle {

using AudioType = Fenn::AudioManager::AudioManager::AudioType;
using PlaybackType = Fenn::AudioManager::AudioManager::PlaybackType;

void FarmSortingAudioManager::OnStart() { audioManager->Play(music, AudioType::MUSIC, PlaybackType::LOOP); }

Task<> FarmSortingAudioManager::Initialise(CancellationToken token) {
    return LoadVoices({{introLocalizedVO, introVO},
                       {introPromptLocalizedVO, introPromptVO},
                       {inactivityLocalizedVO, inactivityVO},
                       {itemPlacedCorrectlyLocalizedVO, itemPlacedCorrectlyVO},
                       {roundCompletedLocalizedVO, roundCompletedVO}},
                      token);
}

Task<> FarmSortingAudioManager::PlayIntroAudio(CancellationToken token) {
    co_await PlayVOSequentially(introVO, token);
    Detach(PlayVOSequentially(introPromptVO, token));
    EnableInactivityTimeout(true);
}

void FarmSortingAudioManager::PlayRoundCompleteAudio() {
    audioManager->Play(roundCompleteSFX, AudioType::SFX);
    audioManager->PlayRandom(roundCompletedVO, AudioType::VO, PlaybackType::ONESHOT);
}

void FarmSortingAudioManager::PlayItemPlacedCorrectlyAudio(const Fenn::Sorting::SortingItem&, int,
                                                           int totalSortedCount) {
    audioManager->Play(itemPlacedCorrectlySFX, AudioType::SFX);
    const size_t index = size_t(totalSortedCount - 1);
    if (index < itemPlacedCorrectlyVO.size() && itemPlacedCorrectlyVO[index])
        audioManager->Play(itemPlacedCorrectlyVO[index], AudioType::VO);
    else
        Log::Warning(fmt::format("There is no line that counts to {}.", totalSortedCount));
}

void FarmSortingAudioManager::PlayItemPlacedIncorrectlyAudio() {
    audioManager->Play(itemPlacedIncorrectlySFX, AudioType::SFX);
}

void FarmSortingAudioManager::PlayInactivityAudio() {
    audioManager->PlayRandom(inactivityVO, AudioType::VO, PlaybackType::ONESHOT);
}

}  // namespace Varrow::Tindle

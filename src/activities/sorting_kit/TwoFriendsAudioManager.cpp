#include "activities/sorting_kit/TwoFriendsAudioManager.h"

PLATFORM_REGISTER(Varrow::Tindle::Sorting::TwoFriendsAudioManager)

namespace Varrow::Tindle::Sorting {

using AudioType = Fenn::AudioManager::AudioManager::AudioType;
using PlaybackType = Fenn::AudioManager::AudioManager::PlaybackType;

void TwoFriendsAudioManager::OnStart() { audioManager->Play(music, AudioType::MUSIC, PlaybackType::LOOP); }

Task<> TwoFriendsAudioManager::LoadAll(const Voices& friendRoundComplete, const Voices& friendTapped,
                                       CancellationToken token) {
    std::vector<VoiceLoad> loads = {{introLocalizedVO, introVO},
                                    {introPromptLocalizedVO, introPromptVO},
                                    {friendRoundComplete, friendRoundCompleteVO},
                                    {teoRoundCompleteLocalizedVO, teoRoundCompleteVO},
                                    {itemNameLocalizedVO, itemNameVO},
                                    {itemPlacedEncouragementLocalizedVO, itemPlacedEncouragementVO},
                                    {inactivityLocalizedVO, inactivityVO},
                                    {friendTapped, friendTappedVO},
                                    {teoTappedLocalizedVO, teoTappedVO}};
    co_await LoadVoices(std::move(loads), token);
    voIsInitialised = true;
}

Task<> TwoFriendsAudioManager::Praise() {
    audioManager->Play(roundCompleteSFX, AudioType::SFX);
    if (friendRoundCompleteVO.empty()) co_return;
    co_await audioManager->PlayRandomAsync(friendRoundCompleteVO, AudioType::VO, Lifetime());
    co_await audioManager->PlayRandomAsync(teoRoundCompleteVO, AudioType::VO, Lifetime());
}

void TwoFriendsAudioManager::PlayItemPlacedCorrectlyAudio(const Fenn::Sorting::SortingItem& sortingItem,
                                                          int containerCount, int) {
    audioManager->PlayRandom(itemPlacedCorrectlySFX, AudioType::SFX, PlaybackType::ONESHOT);
    if (containerCount == 1) {
        const size_t kind = size_t(sortingItem.ID);
        if (kind < itemNameVO.size() && itemNameVO[kind])
            audioManager->Play(itemNameVO[kind], AudioType::VO);
        else
            Log::Warning(fmt::format("There is no name for things of kind {}.", sortingItem.ID));
        return;
    }
    if (encourageTriggerInterval < 1 || containerCount % encourageTriggerInterval != 0) return;
    if (std::ranges::find(encouragePreventVOItemCount, containerCount) == encouragePreventVOItemCount.end())
        audioManager->PlayRandom(itemPlacedEncouragementVO, AudioType::VO, PlaybackType::ONESHOT);
}

void TwoFriendsAudioManager::PlayItemPlacedIncorrectlyAudio() {
    audioManager->Play(itemPlacedIncorrectlySFX, AudioType::SFX);
}

void TwoFriendsAudioManager::PlayInactivityAudio() {
    audioManager->PlayRandom(inactivityVO, AudioType::VO, PlaybackType::ONESHOT);
}

void TwoFriendsAudioManager::Answer(const AudioClips& lines) {
    if (voIsInitialised) audioManager->PlayRandom(lines, AudioType::VO, PlaybackType::ONESHOT);
}

}  // namespace Varrow::Tindle::Sorting

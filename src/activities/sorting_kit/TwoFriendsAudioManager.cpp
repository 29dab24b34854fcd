#include "activities/sorting_kit/TwoFriendsAudioManager.h"

PLATFORM_REGISTER(Varrow::Tindle::Sorting::TwoFriendsAudioManager)

namespace Varrow::Tindle::Sorting {

Task<> TwoFriendsAudioManager::Praise(AudioClips friendLines) {
    SortingVoice::PlayRoundCompleteAudio();
    if (friendLines.empty()) co_return;
    co_await audioManager->Praise(friendLines, Lifetime());
    co_await audioManager->PlayRandomAsync(teoRoundCompleteLocalizedVO, AudioType::VO, Lifetime());
}

void TwoFriendsAudioManager::PlayItemPlacedCorrectlyAudio(const Fenn::Sorting::SortingItem& sortingItem,
                                                          int containerCount, int) {
    PlayItemPlacedCorrectlySound();
    if (containerCount == 1) {
        const AudioClips& names = itemNameLocalizedVO;
        const size_t kind = size_t(sortingItem.ID);
        if (kind < names.size() && names[kind])
            audioManager->Play(names[kind], AudioType::VO);
        else
            Log::Warning(fmt::format("There is no name for things of kind {}.", sortingItem.ID));
        return;
    }
    if (encourageTriggerInterval < 1 || containerCount % encourageTriggerInterval != 0) return;
    if (std::ranges::find(encouragePreventVOItemCount, containerCount) == encouragePreventVOItemCount.end())
        Say(itemPlacedEncouragementLocalizedVO);
}

}  // namespace Varrow::Tindle::Sorting

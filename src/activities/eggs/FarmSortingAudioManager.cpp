#include "activities/eggs/FarmSortingAudioManager.h"

PLATFORM_REGISTER(Varrow::Tindle::FarmSortingAudioManager)

namespace Varrow::Tindle {

void FarmSortingAudioManager::PlayItemPlacedCorrectlyAudio(const Fenn::Sorting::SortingItem&, int,
                                                           int totalSortedCount) {
    PlayItemPlacedCorrectlySound();
    const AudioClips& counts = itemPlacedCorrectlyLocalizedVO;
    const size_t index = size_t(totalSortedCount - 1);
    if (index < counts.size() && counts[index])
        audioManager->Play(counts[index], AudioType::VO);
    else
        Log::Warning(fmt::format("There is no line that counts to {}.", totalSortedCount));
}

}  // namespace Varrow::Tindle

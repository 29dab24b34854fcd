/*
 * Answers a vegetable in the right basket with a sound and the count spoken for its kind.
 */
#include "activities/vegetables/VegetableSortingAudioManager.h"

PLATFORM_REGISTER(Varrow::Tindle::VegetableSortingAudioManager)

namespace Varrow::Tindle {

void VegetableSortingAudioManager::PlayItemPlacedCorrectlyAudio(const Fenn::Sorting::SortingItem& sortingItem,
                                                                int containerCount, int) {
    // Ordered by item ID, so the position in the array is the kind.
    const std::array counts = {&tomatoPlacedCorrectlyLocalizedVO, &broccoliPlacedCorrectlyLocalizedVO,
                               &carrotPlacedCorrectlyLocalizedVO, &cornPlacedCorrectlyLocalizedVO};
    // The second carrot in a basket, ID 2 and count 2, takes index 1 of the carrot lines.
    const int kind = sortingItem.ID, index = containerCount - 1;
    if (kind < 0 || kind >= int(counts.size())) return;
    // Sounds even if the spoken line turns out to be missing.
    PlayItemPlacedCorrectlySound();
    if (const auto line = GetClip(*counts[size_t(kind)], index))
        audioManager->Play(line, AudioType::VO);
    else
        Log::Warning(fmt::format("Audio clip missing for index: {}, itemID: {}", index, kind));
}

}  // namespace Varrow::Tindle

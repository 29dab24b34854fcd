#include "activities/cookies/HolidaySortingAudioManager.h"

PLATFORM_REGISTER(Varrow::Tindle::Sorting::Holiday::HolidaySortingAudioManager)

namespace Varrow::Tindle::Sorting::Holiday {

Task<> HolidaySortingAudioManager::PlayIntroAudio(CancellationToken token) {
    co_await audioManager->PlayRandomAsync(introLocalizedVO, AudioType::VO, token);
    co_await audioManager->PlayRandomAsync(introPromptLocalizedVO, AudioType::VO, token);
    EnableInactivityTimeout(true);
}

}  // namespace Varrow::Tindle::Sorting::Holiday

#include "activities/cookies/HolidaySortingAudioManager.h"

PLATFORM_REGISTER(Varrow::Tindle::Sorting::Holiday::HolidaySortingAudioManager)

namespace Varrow::Tindle::Sorting::Holiday {

using AudioType = Fenn::AudioManager::AudioManager::AudioType;

Task<> HolidaySortingAudioManager::PlayIntroAudio(CancellationToken token) {
    co_await audioManager->PlayRandomAsync(introVO, AudioType::VO, token);
    co_await audioManager->PlayRandomAsync(introPromptVO, AudioType::VO, token);
    EnableInactivityTimeout(true);
}

}  // namespace Varrow::Tindle::Sorting::Holiday

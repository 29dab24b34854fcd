#include "activities/tidying/BTSortingAudioManager.h"

PLATFORM_REGISTER(Varrow::Tindle::Sorting::BathTime::BTSortingAudioManager)

namespace Varrow::Tindle::Sorting::BathTime {

Task<> BTSortingAudioManager::PlayIntroAudio(CancellationToken token) {
    co_await PlayVOSequentially(introVO, token);
    Detach(PlayVOSequentially(introPromptVO, token));
    EnableInactivityTimeout(true);
}

}  // namespace Varrow::Tindle::Sorting::BathTime

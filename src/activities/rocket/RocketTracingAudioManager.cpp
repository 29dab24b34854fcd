#include "activities/rocket/RocketTracingAudioManager.h"

PLATFORM_REGISTER(Varrow::Tindle::Tracing::Rocket::RocketTracingAudioManager)

namespace Varrow::Tindle::Tracing::Rocket {

Task<> RocketTracingAudioManager::Initialise() {
    return Load({{intros, &introClips},
                 {launchVO, &launchVOClips},
                 {launchIdleVO, &launchIdleVOClips},
                 {inactivityStartPrompts, &inactivityStartPromptClips},
                 {inactivityPartialCompletionPrompts, &inactivityPartialCompletionPromptClips}});
}

}  // namespace Varrow::Tindle::Tracing::Rocket

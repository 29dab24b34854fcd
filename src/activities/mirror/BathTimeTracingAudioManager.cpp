#include "activities/mirror/BathTimeTracingAudioManager.h"

PLATFORM_REGISTER(Varrow::Tindle::Tracing::BathTime::BathTimeTracingAudioManager)

namespace Varrow::Tindle::Tracing::BathTime {

Task<> BathTimeTracingAudioManager::Initialise() {
    return Load({{intros, &introClips},
                 {introPrompts, &introPromptClips},
                 {inactivityStartPrompts, &inactivityStartPromptClips},
                 {inactivityPartialCompletionPrompts, &inactivityPartialCompletionPromptClips}});
}

}  // namespace Varrow::Tindle::Tracing::BathTime

#include "activities/letters/LetterTracingAudioManager.h"

PLATFORM_REGISTER(Varrow::Tindle::Tracing::Letter::LetterTracingAudioManager)

namespace Varrow::Tindle::Tracing::Letter {

Task<> LetterTracingAudioManager::Initialise() {
    return Load({{intros, &introClips},
                 {introPrompts, &introPromptClips},
                 {letterCompletedCelebrations, &letterCompletedCelebrationVOClips},
                 {sameLetterIdles, &sameLetterIdleClips},
                 {inactivityStartPrompts, &inactivityStartPromptClips}});
}

Task<> LetterTracingAudioManager::ShapeCompletedVO(std::string shape, CancellationToken token) {
    co_await Speak(letterCompletedCelebrationVOClips, token);
    co_await SpeakPayoff(shape, token);
}

}  // namespace Varrow::Tindle::Tracing::Letter

/*
 * Speaks praise for a finished letter and then its payoff line, both under the caller's token.
 */
#include "activities/letters/LetterTracingAudioManager.h"

PLATFORM_REGISTER(Varrow::Tindle::Tracing::Letter::LetterTracingAudioManager)

namespace Varrow::Tindle::Tracing::Letter {

// The shape is taken by value, so it is still there after the first wait.
Task<> LetterTracingAudioManager::ShapeCompletedVO(std::string shape, CancellationToken token) {
    co_await audioManager->Praise(letterCompletedCelebrations, token);
    co_await SpeakPayoff(shape, token);
}

}  // namespace Varrow::Tindle::Tracing::Letter

/*
 * Pauses and resumes a sound, and lets a coroutine wait until it has ended, lost its source or
 * been cancelled.
 */
#include "presentation/audio/AudioPlayToken.h"

#include "platform/tasks/Waits.h"

namespace Olm_Core::Audio {

void AudioPlayToken::Pause() {
    isPaused = true;
    audioSource.Pause();
}

void AudioPlayToken::UnPause() {
    isPaused = false;
    audioSource.Unpause();
}

Task<> AudioPlayToken::GetAwaiter() {
    // A token that is no longer wanted completes without a wait. The condition reads this token,
    // which must live until the wait is over.
    if (IsWanted()) co_await WaitUntil([this] { return !IsWanted(); });
}

}  // namespace Olm_Core::Audio

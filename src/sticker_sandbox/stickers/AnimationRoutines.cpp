/*
 * Sets a trigger on an animator a number of times, from a routine that waits between them.
 */
#include "sticker_sandbox/stickers/AnimationRoutines.h"

PLATFORM_REGISTER(Fenn::Sandbox::Utilities::AnimationRoutines)

namespace Fenn::Sandbox::Utilities {

void AnimationRoutines::TriggerAnimation(Ref<Animator> animator, AnimatorId trigger, int triggerNumber) {
    if (animator) StartRoutine(DoTrigger(trigger, animator, triggerNumber));
}

Routine AnimationRoutines::DoTrigger(AnimatorId trigger, Ref<Animator> animator, int triggerNumber) {
    // With a triggerNumber of 3 it fires three times and waits twice. The animator is tested again
    // after each wait, as it may have gone meanwhile.
    for (int i = 1; i <= triggerNumber && animator; ++i) {
        animator->SetTrigger(trigger);
        if (i < triggerNumber) co_await Delay(animator->CurrentState().length);
    }
}

}  // namespace Fenn::Sandbox::Utilities

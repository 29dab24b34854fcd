/*
 * Sets the duration before it fires the trigger, so that the animation finds its length when it
 * starts.
 */
#include "presentation/audio_manager/AnimTriggerFromAudio.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(Fenn::Animation::AnimTriggerFromAudio)

namespace Fenn::Animation {

void AnimTriggerFromAudio::PlayAnim(float duration) {
    animator->SetFloat(animDurationParameterName, duration);
    animator->SetTrigger(animTriggerParameterName);
}

}  // namespace Fenn::Animation

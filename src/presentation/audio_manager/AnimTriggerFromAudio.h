/*
 * Fits an animation to a sound by passing the clip's length, or a given duration, to an animator
 * together with a trigger.
 */
#pragma once

#include "platform/motion/Animator.h"
#include "platform/objects/Behaviour.h"
#include "platform/sound/AudioClip.h"

namespace Fenn::Animation {

// Starts an animation that lasts as long as a sound.
class AnimTriggerFromAudio : public Behaviour {
public:
    // The clip must not be null, as its length is read at once.
    void PlayAnim(std::shared_ptr<AudioClip> clip) { PlayAnim(clip->Length()); }
    void PlayAnim(float duration);  // seconds

private:
    Ref<Animator> animator;
    std::string animDurationParameterName;
    std::string animTriggerParameterName;

    BOOST_DESCRIBE_CLASS(AnimTriggerFromAudio, (Behaviour), ((void(std::shared_ptr<AudioClip>))PlayAnim), (),
                         (animator, animDurationParameterName, animTriggerParameterName))
};

}  // namespace Fenn::Animation

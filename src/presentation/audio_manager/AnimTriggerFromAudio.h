#pragma once

#include "platform/motion/Animator.h"
#include "platform/objects/Behaviour.h"
#include "platform/sound/AudioClip.h"

namespace Fenn::Animation {

// Starts an animation that lasts as long as a sound.
class AnimTriggerFromAudio : public platform::Behaviour {
public:
    void PlayAnim(std::shared_ptr<platform::AudioClip> clip) { PlayAnim(clip->Length()); }
    void PlayAnim(float duration);  // seconds

private:
    platform::Ref<platform::Animator> animator;
    std::string animDurationParameterName;
    std::string animTriggerParameterName;

    BOOST_DESCRIBE_CLASS(AnimTriggerFromAudio, (platform::Behaviour),
                         ((void(std::shared_ptr<platform::AudioClip>))PlayAnim), (),
                         (animator, animDurationParameterName, animTriggerParameterName))
};

}  // namespace Fenn::Animation

#pragma once

#include "platform/motion/Animator.h"

namespace Fenn::Sandbox::Utilities {

// Fires a trigger several times, each as soon as the move of the last one is over.
class AnimationRoutines : public Behaviour {
public:
    void TriggerAnimation(Ref<Animator> animator, AnimatorId trigger, int triggerNumber);

private:
    static Routine DoTrigger(AnimatorId trigger, Ref<Animator> animator, int triggerNumber);

    BOOST_DESCRIBE_CLASS(AnimationRoutines, (Behaviour), (), (), ())
};

}  // namespace Fenn::Sandbox::Utilities

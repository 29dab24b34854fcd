#pragma once

#include "platform/motion/Animator.h"
#include "platform/objects/Behaviour.h"

namespace Fenn::Animation::Runtime {

// Plays single clips on an animator, a new one in place of the last.
class AnimationPlayer : public Behaviour {
public:
    void Play() { Play(clip); }
    void Play(std::shared_ptr<AnimationClip> other) { controller->PlayClip(std::move(other), *this); }

private:
    std::shared_ptr<AnimationClip> clip;
    Ref<Animator> controller;

    BOOST_DESCRIBE_CLASS(AnimationPlayer, (Behaviour), ((void())Play), (), (clip, controller))
};

}  // namespace Fenn::Animation::Runtime

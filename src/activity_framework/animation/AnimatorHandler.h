#pragma once

#include "platform/motion/Animator.h"

namespace Olm_Core::Templates::Base::Misc {

// Gives one animator clips of its own, in place of those that its controller has for all.
class AnimatorHandler : public Behaviour {
public:
    const Ref<platform::Animator>& Animator() const { return _animator; }

    // The replaced clips, by the names of the controller's own.
    const auto& GetAnimatorOverridesKeys() const { return _animator->Overrides(); }
    void OverrideClip(const std::string& key, std::shared_ptr<AnimationClip> clip) {
        _animator->OverrideClip(key, std::move(clip));
    }

private:
    Ref<platform::Animator> _animator;

    BOOST_DESCRIBE_CLASS(AnimatorHandler, (Behaviour), (OverrideClip), (), (_animator))
};

}  // namespace Olm_Core::Templates::Base::Misc

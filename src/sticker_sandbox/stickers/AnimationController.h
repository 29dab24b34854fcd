#pragma once

#include "platform/motion/Animator.h"

namespace Fenn::Sandbox {

// What an animator plays in place of its controller's clips, by their names. One that it has no clip for is
// left out.
class AnimationClipOverrides {
public:
    explicit AnimationClipOverrides(Animator& animator) : animator(&animator) {}

    std::shared_ptr<AnimationClip> Find(const std::string& name) const;
    void Set(const std::string& name, std::shared_ptr<AnimationClip> clip);

private:
    bool Has(const std::string& name) const;

    Ref<Animator> animator;
};

}  // namespace Fenn::Sandbox

namespace Fenn::Sandbox::Stickers {

// Exchanges the clips of a sticker's animator.
class AnimationController {
public:
    explicit AnimationController(Animator& animator) : animator(&animator), clipOverrides(animator) {}

    void UpdateAnimation(const std::string& clipName, std::shared_ptr<AnimationClip> clip) {
        clipOverrides.Set(clipName, std::move(clip));
    }
    bool HasParameter(const std::string& name) const;

private:
    Ref<Animator> animator;
    AnimationClipOverrides clipOverrides;
};

}  // namespace Fenn::Sandbox::Stickers

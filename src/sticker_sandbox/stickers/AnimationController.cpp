/*
 * Swaps the clips of an animator by name and tells whether it has a given parameter. Find and Set
 * both ask Has first, so a name that the controller has no clip for reads as null and is ignored
 * on writing.
 */
#include "sticker_sandbox/stickers/AnimationController.h"

namespace Fenn::Sandbox {

bool AnimationClipOverrides::Has(const std::string& name) const {
    return animator && animator->Controller() &&
           std::ranges::any_of(animator->Controller()->Clips(),
                               [&](const auto& clip) { return clip->Name() == name; });
}

std::shared_ptr<AnimationClip> AnimationClipOverrides::Find(const std::string& name) const {
    if (!Has(name)) return nullptr;
    const auto found = animator->Overrides().find(name);
    // Null also stands for a clip that is known but not replaced.
    return found == animator->Overrides().end() ? nullptr : found->second;
}

void AnimationClipOverrides::Set(const std::string& name, std::shared_ptr<AnimationClip> clip) {
    if (Has(name)) animator->OverrideClip(name, std::move(clip));
}

}  // namespace Fenn::Sandbox

namespace Fenn::Sandbox::Stickers {

bool AnimationController::HasParameter(const std::string& name) const {
    if (!animator) return false;
    const std::vector<AnimatorParameter> parameters = animator->Parameters();
    return std::ranges::find(parameters, name, &AnimatorParameter::name) != parameters.end();
}

}  // namespace Fenn::Sandbox::Stickers

/*
 * Finds a rig's bone by its exact name; the first match counts, and a missing name is logged and
 * gives an empty Ref.
 */
#include "activity_framework/selectors/Rig.h"

namespace Olm_Core::Templates::Base::Rigs {

Ref<Transform> Rig::GetRigBone(const std::string& boneName) const {
    const auto found = std::ranges::find(_rigBones, boneName, &RigBone::Name);
    if (found != _rigBones.end()) return found->Bone;
    Log::Error(fmt::format("Can't find bone in Rig {} bone name {}", Name(), boneName));
    return {};
}

PLATFORM_REGISTER(Rig)

}  // namespace Olm_Core::Templates::Base::Rigs

#include "sticker_sandbox/scene/Utilities.h"

PLATFORM_REGISTER(Fenn::Sandbox::Utilities::DestroyObject)
PLATFORM_REGISTER(Fenn::Sandbox::Utilities::EventOnAwake)
PLATFORM_REGISTER(Fenn::Sandbox::Utilities::DeactivateOnAwake)
PLATFORM_REGISTER(Fenn::Sandbox::Utilities::FollowTransform)

namespace Fenn::Sandbox::Utilities {

void FollowTransform::OnLateUpdate() {
    if (!target) return;
    const Vector3 place = target->Position();
    Place().SetPosition({place.x, place.y, retainZ ? Place().Position().z : place.z});
}

}  // namespace Fenn::Sandbox::Utilities

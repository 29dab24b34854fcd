#include "activities/scene_kit/DebuggingAids.h"

#include "platform/physics/Colliders.h"

PLATFORM_REGISTER(Varrow::Tindle::ColliderDebugLogger)
PLATFORM_REGISTER(Varrow::Tindle::DEPRICATED_DELETE_ME_TempActivityInitializator)

namespace Varrow::Tindle {

void ColliderDebugLogger::OnWake() {
    const Ref<BoxCollider> box = Object().Find<BoxCollider>();
    if (!box) return;
    const Box bounds = box->Bounds();
    Log::Info(fmt::format("collider: {} - bounds: {}, {}", Name(), bounds.centre.x, bounds.centre.y));
}

}  // namespace Varrow::Tindle

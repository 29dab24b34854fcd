#include "activities/scene_kit/DebuggingAids.h"

#include "platform/physics/Colliders.h"

PLATFORM_REGISTER(Varrow::Tindle::ColliderDebugLogger)
PLATFORM_REGISTER(Varrow::Tindle::DEPRICATED_DELETE_ME_TempActivityInitializator)

namespace Varrow::Tindle {

void ColliderDebugLogger::OnWake() {
    const Ref<BoxCollider> box = Object().Find<BoxCollider>();
    if (!box) return;
    const Box bounds = box->Bounds();
    const Vector3 min = bounds.Min(), max = bounds.Max();
    Log::Info(fmt::format("collider: {} - bounds: ({}, {}) to ({}, {})", Name(), min.x, min.y, max.x, max.y));
}

}  // namespace Varrow::Tindle

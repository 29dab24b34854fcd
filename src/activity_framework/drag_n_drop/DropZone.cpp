#include "activity_framework/drag_n_drop/DropZone.h"

namespace Olm_Core::Templates::Base::DragNDrop {

bool DropZone::OnDrop(const Ref<IDraggable>& target) {
    const auto item = target.As<Component>();
    if (_repositionOnTop && item && collider) PutOnTop(item->Place());
    Operations::Start(_onDropOperation, Lifetime());
    return true;
}

void DropZone::PutOnTop(Transform& item) const {
    const Vector2 above = item.Position().XY() + Vector2(0, _yOffset);
    const Vector2 surface = collider->ClosestPoint(collider->ClosestPoint(above));
    item.SetPosition(surface + Vector2(0, _yOffset));
}

void DropZone::DroppedSuccessfully(const Ref<IDraggable>&) {
    Operations::Start(_onDropOperationSuccessfully, Lifetime());
}

PLATFORM_REGISTER(DropZone)

}  // namespace Olm_Core::Templates::Base::DragNDrop

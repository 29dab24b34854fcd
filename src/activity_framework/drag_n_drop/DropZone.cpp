#include "activity_framework/drag_n_drop/DropZone.h"

#include "core/values/Heap.h"

namespace Olm_Core::Templates::Base::DragNDrop {

bool DropZone::OnDrop(const Ref<IDraggable>& target) {
    const auto item = target.As<Component>();
    if (_repositionOnTop && item && collider) PutOnTop(item->Place());
    Operations::Start(_onDropOperation, Lifetime());
    return true;
}

static Box SizeOf(const Transform& item) {
    const auto outline = item.Object().Find<Collider>();
    return {.centre = item.Position(), .extents = outline ? outline->Bounds().extents : Vector3()};
}

void DropZone::PutOnTop(Transform& item) {
    std::erase_if(standing, [&](const Standing& other) {
        return !other.item || other.item == &item || other.item->Position() != other.place;
    });
    std::vector<Box> others;
    for (const Standing& other : standing) others.push_back(SizeOf(*other.item));
    const float x = Utils::FindRoomInHeap(SizeOf(item), others, collider->Bounds()).centre.x;
    const Vector2 above = {x, item.Position().y + _yOffset};
    const Vector2 surface = collider->ClosestPoint(collider->ClosestPoint(above));
    item.SetPosition(surface + Vector2(0, _yOffset));
    standing.push_back({&item, item.Position()});
}

void DropZone::DroppedSuccessfully(const Ref<IDraggable>&) {
    Operations::Start(_onDropOperationSuccessfully, Lifetime());
}

PLATFORM_REGISTER(DropZone)

}  // namespace Olm_Core::Templates::Base::DragNDrop

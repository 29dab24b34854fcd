#include "activity_framework/drag_n_drop/SimpleDraggableItem.h"

namespace Olm_Core::Templates::Base::DragNDrop {

void SimpleDraggableItem::OnDragStart(const SwipeInput& swipeInput) {
    _dragOffset = swipeInput.EmptyInput ? Vector3() : Place().Position() - ToWorld(swipeInput.StartPosition);
    _isDragging = true;
    BaseDraggableItem::OnDragStart(swipeInput);
}

void SimpleDraggableItem::OnDrag(const SwipeInput& swipeInput) {
    Vector3 finger = ToWorld(swipeInput.EndPosition);
    if (_resetZPosition) finger.z = 0;
    Place().SetPosition(finger + _dragOffset);
    BaseDraggableItem::OnDrag(swipeInput);
}

void SimpleDraggableItem::OnDragEnded(const SwipeInput& swipeInput) {
    _isDragging = false;
    _dragOffset = {};
    BaseDraggableItem::OnDragEnded(swipeInput);
}

PLATFORM_REGISTER(SimpleDraggableItem)

}  // namespace Olm_Core::Templates::Base::DragNDrop

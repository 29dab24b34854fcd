#pragma once

#include "activity_framework/drag_n_drop/BaseDraggableItem.h"

namespace Olm_Core::Templates::Base::DragNDrop {

// Sticks to the finger where it was picked up.
class SimpleDraggableItem : public BaseDraggableItem {
public:
    bool IsDragging() const { return _isDragging; }
    void SetDragging(bool on) { _isDragging = on; }

    void OnWake() override { SetInteractable(_defaultInteractionValue); }
    void OnDragStart(const SwipeInput& swipeInput) override;
    void OnDrag(const SwipeInput& swipeInput) override;
    void OnDragEnded(const SwipeInput& swipeInput) final;

private:
    bool _defaultInteractionValue = true;
    bool _resetZPosition = false;
    Vector3 _dragOffset;  // from the finger to the item
    bool _isDragging = false;

    BOOST_DESCRIBE_CLASS(SimpleDraggableItem, (BaseDraggableItem), (), (),
                         (_defaultInteractionValue, _resetZPosition))
};

}  // namespace Olm_Core::Templates::Base::DragNDrop

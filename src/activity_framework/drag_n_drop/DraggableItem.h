#pragma once

#include "activity_framework/drag_n_drop/BaseDraggableItem.h"
#include "activity_framework/drag_n_drop/DragNDropController.h"
#include "platform/physics/Body.h"

namespace Olm_Core::Templates::Base::DragNDrop {

// Swings after the finger, and falls or rolls on when it is let go if it has a body. The body rests while it
// is held.
class DraggableItem : public BaseDraggableItem {
public:
    virtual void Init();  // once, before anything reaches it
    void StopDragging();  // lets it go in mid-drag

    void OnStart() override { Init(); }
    void OnPhysicsStep() override;
    void OnDragStart(const SwipeInput& swipeInput) override;
    void OnDrag(const SwipeInput& swipeInput) override;
    void OnDragEnded(const SwipeInput& swipeInput) final { BaseDraggableItem::OnDragEnded(swipeInput); }
    void OnDrop(const Ref<IDroppable>& dropPlace) override;
    void OnFailDrop() override;

protected:
    Ref<Body> _rigidbody;  // none: it stays where it is put

private:
    void HoldBodies();
    void StopMoving();
    void MoveTo(Vector2 point) { Place().SetPosition(point); }
    Vector2 Allowed(Vector2 point) const;
    Vector2 OutsideColliders(Vector2 point);

    bool _ignoreX = false;
    bool _ignoreY = true;
    bool _interactableAtStart = true;
    bool _useLerpMovement = false;
    float _lerpValue = 0.5f;        // of the way, at each physics step
    float _maxDragVelocity = 20;    // units a second
    float _dragAcceleration = 300;  // units a second, each second
    float _dragDamping = 10;        // a second
    float _stopThreshold = 0.2f;    // units from the target, where it snaps onto it
    bool _canGoInsideColliders = false;
    bool _maintainVelocity = false;  // when it is let go
    float _maxReleaseVelocity = 10;  // units a second

    Service<DragNDropController> _dragController;
    Ref<Collider> _collider;
    bool _isDragging = false;
    Vector2 _targetPosition;
    Vector2 _velocity;
    Body::Freeze _originalConstraints;
    std::array<Hit, 10> _hitColliders;

    BOOST_DESCRIBE_CLASS(DraggableItem, (BaseDraggableItem), (StopDragging), (),
                         (_ignoreX, _ignoreY, _interactableAtStart, _useLerpMovement, _lerpValue,
                          _maxDragVelocity, _dragAcceleration, _dragDamping, _stopThreshold,
                          _canGoInsideColliders, _maintainVelocity, _maxReleaseVelocity, _dragController))
};

}  // namespace Olm_Core::Templates::Base::DragNDrop

#include "activity_framework/drag_n_drop/DraggableItem.h"

#include "platform/base/Maths.h"
#include "platform/drawing/Screen.h"

namespace Olm_Core::Templates::Base::DragNDrop {

static Vector2 AtMost(float length, Vector2 v) { return v.Length() > length ? v.Normalised() * length : v; }

void DraggableItem::Init() {
    SetInteractable(_interactableAtStart);
    _rigidbody = Object().Find<Body>();
    _collider = Object().Find<Collider>();
}

void DraggableItem::OnDragStart(const SwipeInput& swipeInput) {
    StopMoving();
    _isDragging = true;
    _targetPosition = Place().Position().XY();
    HoldBodies();
    BaseDraggableItem::OnDragStart(swipeInput);
}

void DraggableItem::OnDrag(const SwipeInput& swipeInput) {
    _targetPosition = ToWorld(swipeInput.EndPosition).XY();
    if (!_canGoInsideColliders) _targetPosition = OutsideColliders(_targetPosition);
    BaseDraggableItem::OnDrag(swipeInput);
}

void DraggableItem::OnDrop(const Ref<IDroppable>& dropPlace) {
    StopMoving();
    BaseDraggableItem::OnDrop(dropPlace);
}

void DraggableItem::OnFailDrop() {
    StopMoving();
    BaseDraggableItem::OnFailDrop();
}

void DraggableItem::StopDragging() {
    if (!_isDragging) return;
    _dragController->AssignDraggableItem(nullptr);
    OnFailDrop();
}

void DraggableItem::HoldBodies() {
    if (!_rigidbody) return;
    _originalConstraints = _rigidbody->Frozen();
    _rigidbody->SetFrozen({});
    _rigidbody->SetVelocity({});
    for (const auto& body : Object().FindAllBelow<Body>(Inactive::Included)) body->SetSimulated(false);
}

void DraggableItem::StopMoving() {
    if (!std::exchange(_isDragging, false)) return;
    const Vector2 velocity = std::exchange(_velocity, {});
    if (!_rigidbody) return;
    for (const auto& body : Object().FindAllBelow<Body>(Inactive::Included)) body->SetSimulated(true);
    _rigidbody->SetFrozen(_originalConstraints);
    if (_maintainVelocity) _rigidbody->SetVelocity(AtMost(_maxReleaseVelocity, velocity));
}

Vector2 DraggableItem::Allowed(Vector2 point) const {
    const Vector2 here = Place().Position().XY();
    return {_ignoreX ? here.x : point.x, _ignoreY ? here.y : point.y};
}

void DraggableItem::OnPhysicsStep() {
    if (!_isDragging) return;
    const Vector2 here = Place().Position().XY();
    if (_useLerpMovement)
        return MoveTo(Allowed(Lerp(here, _targetPosition, std::clamp(_lerpValue, 0.0f, 1.0f))));

    const Vector2 way = Allowed(_targetPosition) - here;
    if (way.Length() < _stopThreshold) {
        _velocity = {};
        return MoveTo(here + way);
    }
    constexpr auto seconds = float(Clock::physicsStep);
    _velocity = AtMost(_maxDragVelocity, _velocity + way.Normalised() * _dragAcceleration * seconds);
    MoveTo(here + _velocity * seconds);
    _velocity *= std::exp(-_dragDamping * seconds);
}

// To the nearest edge of what the point lies in, unless one of the two is out of sight.
Vector2 DraggableItem::OutsideColliders(Vector2 point) {
    const Ref<Camera> camera = Camera::Main();
    const Vector3 onScreen = camera->WorldToScreen(point);
    if (onScreen.x < 0 || onScreen.x > float(The<Screen>().Size().x) || onScreen.y < 0) return point;

    Vector2 nearest = point;
    float shortest = INFINITY;
    The<Physics>().HitsAt(point, seenLayers, _hitColliders);
    for (const Hit& hit : _hitColliders) {
        if (!hit || hit.collider == _collider) continue;
        const Vector2 edge = hit.collider->ClosestEdgePoint(point);
        const float distance = Distance(edge, point);
        if (distance >= shortest || camera->WorldToScreen(edge).y < 0) continue;
        shortest = distance;
        nearest = edge;
    }
    return nearest;
}

PLATFORM_REGISTER(DraggableItem)

}  // namespace Olm_Core::Templates::Base::DragNDrop

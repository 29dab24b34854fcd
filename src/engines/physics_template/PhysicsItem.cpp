/*
 * Takes an item through waiting, dragging and launch, with flags that decide what may still
 * happen. Init starts the idle loop; a drag or a launch cancels it and plays the reset operation.
 * Letting go launches the item if its data says so, and from then on each physics step applies
 * forces and limits the speed until the launched state is disabled.
 */
#include "engines/physics_template/PhysicsItem.h"

PLATFORM_REGISTER(Olm_Core::Templates::Physics::PhysicsItem)

namespace Olm_Core::Templates::Physics {

using namespace Base::DragNDrop;
using Base::Operations::SafeExecute;
using Base::Operations::Start;

void PhysicsItem::Init() {
    DraggableItem::Init();
    _spriteRenderer = Object().Find<SpriteRenderer>();
    if (_spriteRenderer) _spriteRenderer->SetSortingOrder(_initialSortingOrder);
    if (_rigidbody) _rigidbody->SetFrozen(_spawnedState);
    _isIdle = true;
    if (!_idleOperation) return;
    // Linked to the item's lifetime, so the loop ends with the item as well as through CancelIdle.
    _idleCancellation.emplace({Lifetime()});
    Detach(PlayIdle(_idleCancellation->Token()));
}

Task<> PhysicsItem::PlayIdle(CancellationToken ct) {
    FramePace pace;
    try {
        while (!ct.IsCancelled()) {
            co_await SafeExecute(_idleOperation, ct);
            // Waits between rounds, so that an operation that finishes at once does not keep the
            // loop spinning within one frame.
            co_await pace.Next(ct);
        }
    } catch (const OperationCancelled&) {
    } catch (const std::exception& error) {
        Log::Warning(error.what());
    }
}

void PhysicsItem::CancelIdle() {
    _isIdle = false;
    if (_idleCancellation) _idleCancellation->Cancel();
}

void PhysicsItem::OnDragStart(const SwipeInput& swipeInput) {
    DraggableItem::OnDragStart(swipeInput);
    CancelIdle();
    Start(_resetOperation, Lifetime());
}

void PhysicsItem::OnDrop(const Ref<IDroppable>& dropPlace) {
    DraggableItem::OnDrop(dropPlace);
    LetGo();
}

void PhysicsItem::OnFailDrop() {
    DraggableItem::OnFailDrop();
    LetGo();
}

void PhysicsItem::LetGo() {
    if (_launchOnRelease) Launch();
}

void PhysicsItem::Launch() {
    if (!CanLaunch()) return;
    StopDragging();
    // StopDragging can lead back here through OnDrop or OnFailDrop and LetGo; without the second
    // check the launch would then happen twice.
    if (!CanLaunch()) return;  // as it was let go
    if (_spriteRenderer) _spriteRenderer->SetSortingOrder(_launchedSortingOrder);
    if (_setAsCameraTarget) _cameraController->SetFollowTarget(&Place());
    if (_rigidbody) {
        // Unfrozen before the force is added, so that no axis is still held.
        _rigidbody->SetFrozen({});
        _rigidbody->AddForce(_launchForce);
    }
    SetInteractable(false);
    _isLaunched = true;
    CancelIdle();
    Detach(PlayLaunch());
}

Task<> PhysicsItem::PlayLaunch() {
    // The reset is awaited first, so the launch operation does not overlap with it.
    co_await SafeExecute(_resetOperation, Lifetime());
    co_await SafeExecute(_onLaunchedOperation, Lifetime());
}

void PhysicsItem::DisableLaunchedState() {
    _isLaunched = false;
    _isDisabled = true;
}

void PhysicsItem::OnPhysicsStep() {
    DraggableItem::OnPhysicsStep();
    if (!_isLaunched || !_rigidbody) return;
    if (Place().Position().x < _pushForceMaxBoundary) _rigidbody->AddForce(_pushForce);
    _rigidbody->AddTorque(_torque);
    _rigidbody->AddForce(_continuousForce);
    ClampVelocity();
}

void PhysicsItem::ClampVelocity() {
    const Vector2 velocity = _rigidbody->Velocity();
    // Keeps the direction: (6, 8) has length 10 and becomes (3, 4) at a limit of 5.
    if (velocity.Length() > _maxSpeed) _rigidbody->SetVelocity(velocity.Normalised() * _maxSpeed);
    const float spin = _rigidbody->Spin();
    if (std::abs(spin) > _maxAngularVelocity) _rigidbody->SetSpin(std::copysign(_maxAngularVelocity, spin));
}

void PhysicsItem::OnCollisionEnter(const Collision&) { Start(_onCollisionOperation, Lifetime()); }

}  // namespace Olm_Core::Templates::Physics

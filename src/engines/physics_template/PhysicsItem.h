#pragma once

#include "activity_framework/drag_n_drop/DraggableItem.h"
#include "platform/drawing/SpriteRenderer.h"
#include "platform/physics/Contacts.h"

namespace Olm_Core::Templates::Physics {

// A toy that waits, is carried somewhere, and from there goes its own way: pushed on as long as its data
// says, and never faster than that allows.
class PhysicsItem : public Base::DragNDrop::DraggableItem, public CollisionListener {
public:
    bool IsLaunched() const { return _isLaunched; }
    bool IsDisabled() const { return _isDisabled; }
    bool IsIdle() const { return _isIdle; }

    void Launch();                // once
    void DisableLaunchedState();  // nothing pushes it any more, and it cannot be launched again

    void Init() override;
    void OnDragStart(const Base::DragNDrop::SwipeInput& swipeInput) override;
    void OnDrop(const Ref<Base::DragNDrop::IDroppable>& dropPlace) override;
    void OnFailDrop() override;
    void OnPhysicsStep() override;
    void OnCollisionEnter(const Collision&) override;

private:
    bool CanLaunch() const { return !_isLaunched && !_isDisabled; }
    void LetGo();
    Task<> PlayLaunch();
    Task<> PlayIdle(CancellationToken ct);
    void CancelIdle();
    void ClampVelocity();

    bool _setAsCameraTarget = true;
    bool _launchOnRelease = true;
    Body::Freeze _spawnedState;  // while it waits
    Vector2 _launchForce;        // for one step
    Vector2 _pushForce;
    float _pushForceMaxBoundary = 0;  // x in the world, up to which it is pushed
    Vector2 _continuousForce;
    float _torque = 0;
    float _maxSpeed = 5;              // units a second
    float _maxAngularVelocity = 360;  // degrees a second
    int32_t _initialSortingOrder = 1000;
    int32_t _launchedSortingOrder = 50;
    Ref<Base::Operations::Operation> _onLaunchedOperation;
    Ref<Base::Operations::Operation> _onCollisionOperation;
    Ref<Base::Operations::Operation> _idleOperation;   // again and again while it waits
    Ref<Base::Operations::Operation> _resetOperation;  // puts right what the idle one leaves behind

    bool _isLaunched = false;
    bool _isDisabled = false;
    bool _isIdle = false;
    std::optional<CancellationSource> _idleCancellation;
    Ref<SpriteRenderer> _spriteRenderer;

    BOOST_DESCRIBE_CLASS(PhysicsItem, (Base::DragNDrop::DraggableItem), (Launch, DisableLaunchedState), (),
                         (_setAsCameraTarget, _launchOnRelease, _spawnedState, _launchForce, _pushForce,
                          _pushForceMaxBoundary, _continuousForce, _torque, _maxSpeed, _maxAngularVelocity,
                          _initialSortingOrder, _launchedSortingOrder, _onLaunchedOperation,
                          _onCollisionOperation, _idleOperation, _resetOperation))
};

}  // namespace Olm_Core::Templates::Physics

/*
 * Sets positions, rotations, parents and physics state in a single step, with no movement over
 * time. Most work on the transform that their target yields, while SyncTransformPositionOperation
 * has a reference of its own and reads the place from a variable. Only ResetPositionOperation
 * remembers something between runs, namely the place it returns to. Some values are local to the
 * parent and others belong to the world, so the order of reparenting and placing matters.
 */
#include "activity_framework/variables/Variables.h"
#include "platform/physics/Body.h"
#include "platform/physics/Collider.h"

// Operations that put objects somewhere at once, and switch their bodies.

namespace Olm_Core::Templates::Base {

namespace States {

using Operations::OperationWithTarget;

class SetLocalPositionOperation : public OperationWithTarget {
    void DoOn(Transform& target) override { target.SetLocalPosition(_localPosition); }

    Vector2 _localPosition;

    BOOST_DESCRIBE_CLASS(SetLocalPositionOperation, (OperationWithTarget), (), (), (_localPosition))
};

class SetLocalRotationOperation : public OperationWithTarget {
    void DoOn(Transform& target) override {
        // The other two angles are read and written back, so only the turn in the plane changes:
        // (10, 20, 30) with an angle of 90 becomes (10, 20, 90).
        const Vector3 angles = target.LocalEulerAngles();
        target.SetLocalEulerAngles({angles.x, angles.y, _rotationAngle});
    }

    float _rotationAngle = 0;  // degrees

    BOOST_DESCRIBE_CLASS(SetLocalRotationOperation, (OperationWithTarget), (), (), (_rotationAngle))
};

PLATFORM_REGISTER(SetLocalPositionOperation, SetLocalRotationOperation)

}  // namespace States

namespace Operations {

// To where the target was when the operation started, or at its first run if that comes earlier.
class ResetPositionOperation : public OperationWithTarget {
    // The target may not be there yet at the start; then nothing is kept and the first run
    // captures instead.
    void OnStart() override { Capture(GetTarget()); }

    void Capture(const Ref<Transform>& target) {
        // Only the first capture counts. Without this test each run would take the present place
        // for the initial one and move nothing.
        if (!_initialPosition && target) _initialPosition = target->Position().XY();
    }

    void DoOn(Transform& target) override {
        // Makes sure that the optional holds a value before it is read in the next line. If this
        // is the first capture, the target stays where it is in the plane.
        Capture(&target);
        target.SetPosition(*_initialPosition);
    }

    std::optional<Vector2> _initialPosition;

    BOOST_DESCRIBE_CLASS(ResetPositionOperation, (OperationWithTarget), (), (), ())
};

class SetParentOperation : public OperationWithTarget {
    void DoOn(Transform& target) override {
        const Ref<Transform> parent = Selectors::TargetOf(*this, _parent);
        if (!parent) return;
        // Has to come before the resets: the local position is measured from the new parent, so
        // zero puts the target right on it. The rotation, in contrast, is set by SetRotation and
        // not by a local setter.
        target.Object().SetParent(&parent->Object());
        if (_resetPosition) target.SetLocalPosition({});
        if (_resetRotation) target.SetRotation({});
    }

    Ref<Transform> _parent;  // none: its own object
    bool _resetPosition = true;
    bool _resetRotation = false;

    BOOST_DESCRIBE_CLASS(SetParentOperation, (OperationWithTarget), (), (),
                         (_parent, _resetPosition, _resetRotation))
};

// To the place that a variable holds.
class SyncTransformPositionOperation : public Operation {
    // Reads the variable anew at each run and doesn't follow it in between, so a later change
    // needs another run.
    void Do() override {
        if (_target && _position) _target->SetPosition(_position->GetValue());
    }

    Ref<Transform> _target;
    Ref<Variables::Vector3Variable> _position;

    BOOST_DESCRIBE_CLASS(SyncTransformPositionOperation, (Operation), (), (), (_target, _position))
};

// Speed and spin are stopped independently of each other. A target without a body is left alone,
// with nothing logged.
class ResetRigidbodyVelocityOperation : public OperationWithTarget {
    void Do() override {
        const auto body = FindOnTarget<Body>();
        if (body && _resetVelocity) body->SetVelocity({});
        if (body && _resetAngularVelocity) body->SetSpin(0);
    }

    bool _resetVelocity = true;
    bool _resetAngularVelocity = true;

    BOOST_DESCRIBE_CLASS(ResetRigidbodyVelocityOperation, (OperationWithTarget), (), (),
                         (_resetVelocity, _resetAngularVelocity))
};

// Lets something fall, hold still or be passed through, with all colliders below it that are active.
class SwitchRigidbodyStateOperation : public OperationWithTarget {
    void DoOn(Transform& target) override {
        const auto body = target.Object().Find<Body>();
        if (body) body->SetSimulated(_simulateRigidbody);
        // Colliders are switched even if the target has no body, which is why the return for a
        // missing body comes only after this loop.
        for (const auto& collider : target.Object().FindAllBelow<Collider>())
            collider->SetEnabled(_enableColliders);
        if (!body) return;
        // Type and constraints are written at every run, also when the simulation is being
        // switched off. Data that only means to switch the simulation must therefore carry the
        // wanted type and constraints as well.
        body->SetType(_bodyType);
        body->SetFrozen(_constraints);
    }

    bool _simulateRigidbody = false;
    bool _enableColliders = false;
    Body::Type _bodyType = Body::Type::Dynamic;
    Body::Freeze _constraints;

    BOOST_DESCRIBE_CLASS(SwitchRigidbodyStateOperation, (OperationWithTarget), (), (),
                         (_simulateRigidbody, _enableColliders, _bodyType, _constraints))
};

PLATFORM_REGISTER(ResetPositionOperation, SetParentOperation, SyncTransformPositionOperation,
                  ResetRigidbodyVelocityOperation, SwitchRigidbodyStateOperation)

}  // namespace Operations

}  // namespace Olm_Core::Templates::Base

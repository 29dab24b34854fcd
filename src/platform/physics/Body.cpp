/*
 * Carries a body between its transform and the physics library. The setters store a value and call
 * Apply, which hands the whole set to the library's body, so values set while out of service wait
 * until EnterService. Around a step, Refresh takes over a transform that was written from outside,
 * Weigh renews the mass, Hold notes the place before the step and TakeMove writes the result back.
 * The matrix in `placed` links the two directions: as long as it equals the transform, there is
 * nothing new to take over.
 */
#include "platform/physics/Body.h"

#include <algorithm>
#include <cmath>

#include "platform/base/Errors.h"
#include "platform/description/Register.h"
#include "platform/objects/SceneObject.h"
#include "platform/physics/BoxWorld.h"
#include "platform/physics/Physics.h"
#include "platform/runtime/Runtime.h"

PLATFORM_REGISTER(platform::Body)

namespace platform {

void Body::SetType(Type newType) {
    type = newType;
    Apply();
}

void Body::SetSimulated(bool on) {
    // Setting the same value again must not end meetings a second time.
    if (on == simulated) return;
    simulated = on;
    Apply();
    // Comes after Apply, so that the body is already disabled when the meetings end.
    if (box && !on) The<Physics>().EndMeetings(ColliderNumbers());
}

void Body::SetFrozen(Freeze axes) {
    frozen = axes;
    Apply();
}

void Body::SetMass(float newMass) {
    mass = newMass;
    Apply();
}

void Body::SetLinearDamping(float damping) {
    linearDamping = damping;
    Apply();
}

void Body::SetAngularDamping(float damping) {
    angularDamping = damping;
    Apply();
}

void Body::SetGravityScale(float scale) {
    gravityScale = scale;
    Apply();
}

void Body::SetVelocity(Vector2 newVelocity) {
    // The squared length also refuses finite values whose square overflows a float, such as 1e20.
    if (!std::isfinite(newVelocity.SquaredLength())) throw ArgumentError("A velocity must be finite.");
    velocity = newVelocity;
    Apply();
}

void Body::SetSpin(float newSpin) {
    if (!std::isfinite(newSpin)) throw ArgumentError("A spin must be finite.");
    spin = newSpin;
    Apply();
}

void Body::AddForce(Vector2 force) {
    if (!std::isfinite(force.SquaredLength())) throw ArgumentError("A force must be finite.");
    // Dropped without an error while out of service or not simulated; it is not kept for later.
    if (box && simulated) box->ApplyForceToCenter(ToBox(force), true);
}

void Body::AddTorque(float torque) {
    if (!std::isfinite(torque)) throw ArgumentError("A torque must be finite.");
    if (box && simulated) box->ApplyTorque(torque, true);
}

bool Body::Contains(Vector2 point) const {
    if (!IsInService()) return false;
    Physics& physics = The<Physics>();
    // Takes over transforms written since the last step, so that the answer fits the present
    // place.
    physics.Refresh();
    return std::ranges::any_of(physics.colliders, [&](const Collider* collider) {
        return collider->body == this && collider->Contains(point);
    });
}

void Body::EnterService() {
    Physics& physics = The<Physics>();
    physics.MakeRoom();
    b2BodyDef plan;
    // Leads from the library's body back to this one.
    plan.userData.pointer = reinterpret_cast<uintptr_t>(this);
    box = physics.box->world.CreateBody(&plan);
    // Without this, Refresh would take a transform unchanged since the last service as already
    // applied and leave the new body at the origin.
    placed.reset();
    Refresh();
    Apply();
    physics.bodies.push_back(this);
    physics.hierarchy = uint64_t(-1);
}

// Numbers instead of pointers, because they still name the colliders' meetings after the link to
// this body has been cut.
std::vector<uint64_t> Body::ColliderNumbers() const {
    std::vector<uint64_t> numbers;
    for (const Collider* const collider : The<Physics>().colliders)
        if (collider->body == this) numbers.push_back(collider->number);
    return numbers;
}

void Body::LeaveService() {
    Physics& physics = The<Physics>();
    // Must be gathered before LeaveHome clears each collider's `body`, or the list would be empty.
    const std::vector<uint64_t> numbers = ColliderNumbers();
    // Destroying the body would free its fixtures as well, so the colliders have to give up their
    // pointers to them first.
    for (Collider* const collider : physics.colliders)
        if (collider->body == this) collider->LeaveHome();
    physics.box->world.DestroyBody(std::exchange(box, nullptr));
    std::erase(physics.bodies, this);
    velocity = {};  // it comes back at rest
    spin = 0;
    physics.EndMeetings(numbers);  // last: listeners may switch it on again
}

void Body::Apply() {
    if (!box) return;
    // In the order of the enum Type, whose value is the index.
    const b2BodyType types[] = {b2_dynamicBody, b2_kinematicBody, b2_staticBody};
    box->SetType(types[size_t(type)]);
    // Clears the stored values too, so that a body made dynamic again later starts from rest.
    if (type == Type::Static) velocity = {}, spin = 0;
    box->SetEnabled(simulated);
    box->SetFixedRotation(frozen.rotation);
    // A negative damping counts as none here, though the getter still returns it as set.
    box->SetLinearDamping(std::max(linearDamping, 0.0f));
    box->SetAngularDamping(std::max(angularDamping, 0.0f));
    box->SetGravityScale(gravityScale);
    box->SetLinearVelocity(ToBox(velocity));
    box->SetAngularVelocity(spin * radiansPerDegree);
    // Changing the type or the fixed rotation makes the library work out the mass from the
    // fixtures, so Weigh has to put ours back.
    isWeightStale = true;
    The<Physics>().isStale = true;
}

void Body::Refresh() {
    const Matrix& now = Place().ToWorld();
    // TakeMove stores what it wrote, so the body's own movement is not mistaken for a change from
    // outside. With a matrix that is not finite the body stays where it was.
    if (placed == now || !IsFinite(now)) return;
    placed = now;
    MoveTo(*box, Place());
    // The library knows one flat angle only. The rest of the rotation is kept here and multiplied
    // back in by TakeMove; an object turned by 30 degrees in the plane alone leaves no rest.
    unturned = Quaternion::Flat(-box->GetAngle() / radiansPerDegree) * Place().Rotation();
}

// Its mass is as set, whatever its size; the shapes tell only how it is spread.
void Body::Weigh() {
    // The mark is cleared for other types too; a change to dynamic passes through Apply, which
    // sets it again.
    if (!std::exchange(isWeightStale, false) || type != Type::Dynamic) return;
    b2MassData sum = {0, {0, 0}, 0};
    for (const b2Fixture* piece = box->GetFixtureList(); piece; piece = piece->GetNext()) {
        b2MassData data;
        // With density 1 the mass is the area. Edges have none, so a body made of lines alone
        // keeps its centre at the origin and cannot be turned.
        piece->GetShape()->ComputeMass(&data, 1);
        sum.mass += data.mass;
        sum.center += data.mass * data.center;
        sum.I += data.I;
    }
    // The library would take a mass of zero or less as 1.
    const float weight = std::max(mass, 0.0001f);
    b2MassData whole = {weight, {0, 0}, 0};
    if (sum.mass > 0) {
        whole.center = (1 / sum.mass) * sum.center;
        const float shift = b2Dot(whole.center, whole.center);
        // Both the sum and the library's mass data measure inertia about the body's origin. A unit
        // square centred at (3, 0) has 9.167 per unit of mass; less the shift of 9, 0.167 remains.
        // With mass 2 it passes on 18.33, from which the library subtracts 18 again.
        const float spread = sum.I / sum.mass - shift;  // about its centre
        // What is lost in rounding cannot be turned.
        if (spread > 1e-5f * shift) whole.I = weight * (spread + shift);
    }
    box->SetMassData(&whole);
    // Moving the centre of mass of a spinning body changes its linear velocity, so the stored one
    // is read again.
    velocity = FromBox(box->GetLinearVelocity());
}

void Body::Hold() {
    heldPosition = FromBox(box->GetPosition());
    heldAngle = box->GetAngle();
    // Stops a frozen axis before the step; TakeMove undoes what the step still adds to it.
    if (!frozen.x && !frozen.y) return;
    const b2Vec2 now = box->GetLinearVelocity();
    box->SetLinearVelocity({frozen.x ? 0 : now.x, frozen.y ? 0 : now.y});
}

void Body::TakeMove() {
    if (!simulated || type == Type::Static) return;
    if (frozen.x || frozen.y) {
        const b2Vec2 now = box->GetPosition(), speed = box->GetLinearVelocity();
        box->SetTransform({frozen.x ? heldPosition.x : now.x, frozen.y ? heldPosition.y : now.y},
                          box->GetAngle());
        box->SetLinearVelocity({frozen.x ? 0 : speed.x, frozen.y ? 0 : speed.y});
    }
    // Keeps the stored values level with the library, as the next Apply writes them back.
    velocity = FromBox(box->GetLinearVelocity());
    spin = box->GetAngularVelocity() / radiansPerDegree;

    Transform& place = Place();
    const Vector2 now = FromBox(box->GetPosition());
    // Exact comparison is enough: a body that the step left alone still has the very numbers that
    // Hold noted.
    const bool hasMoved = now.x != heldPosition.x || now.y != heldPosition.y || box->GetAngle() != heldAngle;
    // A dynamic one stays where it is in the world when the writing of those above has carried it along.
    const bool isCarried = type == Type::Dynamic && placed != place.ToWorld();
    // A kinematic body carried along by a parent ends here; its `placed` no longer fits, so the
    // next Refresh moves it to the new place.
    if (!hasMoved && !isCarried) return;
    place.SetPosition({now, place.Position().z});
    place.SetRotation(Quaternion::Flat(box->GetAngle() / radiansPerDegree) * unturned);
    // Read back instead of computed, so that rounding in the transform does not look like a change
    // from outside.
    placed = place.ToWorld();
}

}  // namespace platform

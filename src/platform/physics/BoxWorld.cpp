/*
 * Owns the library's world and answers its callbacks: which fixtures may collide, how hard
 * contacts pushed, and which joints vanished with a body. The user data of fixtures and joints
 * leads back to the components. The two helpers check a transform and copy it to a library body.
 */
#include "platform/physics/BoxWorld.h"

#include <cmath>

#include "platform/objects/SceneObject.h"
#include "platform/physics/Collider.h"
#include "platform/physics/CollisionMatrix.h"
#include "platform/physics/WheelJoint.h"
#include "platform/runtime/Runtime.h"

namespace platform {

bool IsFinite(const Matrix& matrix) {
    for (int i = 0; i < 4; ++i) {
        const Vector3 column = matrix.Column(i);
        // One test does for three values, since infinity and NaN survive the sum.
        if (!std::isfinite(column.x + column.y + column.z)) return false;
    }
    return true;
}

bool MoveTo(b2Body& body, const Transform& place) {
    const b2Vec2 position = ToBox(place.Position().XY());
    const Vector3 right = place.Right();
    const float angle = std::atan2(right.y, right.x);
    // The body's angle counts whole turns, atan2 does not: 370 and 10 degrees differ by nothing
    // here.
    const float turn = std::remainder(angle - body.GetAngle(), 2 * b2_pi);
    if (position == body.GetPosition() && std::abs(turn) < 1e-6f) return false;
    body.SetTransform(position, angle);
    return true;
}

BoxWorld::BoxWorld(float gravity) : world({0, gravity}) {
    // The world keeps this address, so the object must stay where it is.
    world.SetContactFilter(this);
    world.SetContactListener(this);
    world.SetDestructionListener(this);
    // A sleeper would not notice that code has moved the ground away from under it.
    world.SetAllowSleeping(false);
}

// Triggers have a pass of their own.
bool BoxWorld::ShouldCollide(b2Fixture* a, b2Fixture* b) {
    // The library keeps the answer for an existing contact until it is refiltered, which
    // Collider::Refresh asks for after a change of layer.
    const Collider &first = ColliderOf(*a), &second = ColliderOf(*b);
    return !first.IsTrigger() && !second.IsTrigger() &&
           The<CollisionMatrix>().Meet(first.Object().Layer(), second.Object().Layer());
}

void BoxWorld::PostSolve(b2Contact* contact, const b2ContactImpulse* impulse) {
    // A contact can be solved more than once in a step, so impulses add up, from zero at its first
    // entry.
    b2ContactImpulse& sum = impulses[contact];
    sum.count = impulse->count;
    for (int i = 0; i < impulse->count; ++i) sum.normalImpulses[i] += impulse->normalImpulses[i];
}

// A joint goes with the first of its bodies.
void BoxWorld::SayGoodbye(b2Joint* joint) {
    reinterpret_cast<WheelJoint*>(joint->GetUserData().pointer)->joint = nullptr;
}

}  // namespace platform

/*
 * Keeps the place of an object as position, rotation and scale against its parent, and works out
 * the world place on demand. The setters end in Moved(), which marks the cached matrix stale from
 * here down; ToWorld() fills it again from the parent's matrix when somebody reads it. World
 * setters first turn their value into a local one through the parent. Rotation() and
 * PointToLocal() climb the parents without that matrix.
 */
#include "platform/objects/Transform.h"

#include <cmath>

#include "platform/description/Register.h"
#include "platform/objects/World.h"
#include "platform/runtime/Runtime.h"

PLATFORM_REGISTER(platform::Transform)

namespace platform {

template const ValueForm& FormOf<Ref<Transform>>();

void Mark(Marks<Transform>& marks) {
    marks.Property<Vector3>("position", &Transform::LocalPosition, &Transform::SetLocalPosition);
    marks.Property<Quaternion>("rotation", &Transform::LocalRotation, &Transform::SetLocalRotation);
    marks.Property<Vector3>("scale", &Transform::LocalScale, &Transform::SetLocalScale);
}

void Transform::SetLocalPosition(Vector3 local) {
    Settled();  // a rectangle wants to know what it is moved away from
    position = local;
    Moved();
}

void Transform::SetLocalRotation(const Quaternion& local) {
    rotation = local.Normalised();
    Moved();
}

void Transform::SetLocalScale(Vector3 local) {
    scale = local;
    Moved();
}

// A stale transform has nothing fresh below it, so the walk stops there. Moving a fresh parent
// with three fresh leaves adds 4 to moveNumber; moving it again before a read adds nothing.
void Transform::Moved() const {
    if (isStale) return;
    isStale = true;
    ++The<World>().moveNumber;
    for (const auto& child : Object().Children()) child->Place().Moved();
}

Transform* Transform::Parent() const {
    SceneObject* const parent = Object().Parent();
    return parent ? &parent->Place() : nullptr;
}

const Matrix& Transform::ToWorld() const {
    Settled();
    const Transform* const parent = Parent();
    if (parent && parent->settles) parent->ToWorld();  // laying it out may move this one
    if (isStale) {
        toWorld = Matrix::Placing(position, rotation, scale);
        // The parent's call leaves it fresh, which keeps the rule that nothing fresh stands below
        // a stale one.
        if (parent) toWorld = parent->ToWorld() * toWorld;
        isStale = false;
    }
    return toWorld;
}

// A mirrored parent turns its children the other way round.
static Quaternion Mirrored(const Quaternion& turn, Vector3 scale) {
    const auto sign = [](float value) { return std::signbit(value) ? -1.0f : 1.0f; };
    // A scale of (-1, 1, 1) keeps x and negates y and z, so 90 degrees about y become -90; doing
    // it twice gives the turn back.
    return {turn.x * sign(scale.y) * sign(scale.z), turn.y * sign(scale.x) * sign(scale.z),
            turn.z * sign(scale.x) * sign(scale.y), turn.w};
}

Quaternion Transform::Rotation() const {
    Quaternion world = rotation;
    for (const Transform* above = Parent(); above; above = above->Parent())
        world = above->rotation * Mirrored(world, above->scale);
    return world;
}

void Transform::SetRotation(const Quaternion& world) {
    const Transform* const parent = Parent();
    SetLocalRotation(parent ? Mirrored(parent->Rotation().Inverse() * world, parent->Scale()) : world);
}

Vector3 Transform::Scale() const {
    const Matrix unturned = Matrix::Placing({}, Rotation().Inverse(), {1, 1, 1}) * ToWorld();
    return {unturned.m[0][0], unturned.m[1][1], unturned.m[2][2]};
}

void Transform::SetPosition(Vector3 world) {
    const Transform* const parent = Parent();
    SetLocalPosition(parent ? parent->PointToLocal(world) : world);
}

Vector3 Transform::PointToLocal(Vector3 world) const {
    const Transform* const parent = Parent();
    const Vector3 inParent = parent ? parent->PointToLocal(world) : world;
    const Vector3 turned = rotation.Inverse() * (inParent - Settled().position);
    // With the position at x = 10 and a scale of 2, world 14 gives 4 and then 2; a scale of 0
    // leaves 4.
    const auto divide = [](float value, float by) { return by == 0 ? value : value / by; };
    return {divide(turned.x, scale.x), divide(turned.y, scale.y), divide(turned.z, scale.z)};
}

void Transform::CopyFrom(const Component& original, const Copier&) {
    const auto& place = static_cast<const Transform&>(original);
    // Moved() is not called: a new transform is stale from the start.
    position = place.position;
    rotation = place.rotation;
    scale = place.scale;
}

}  // namespace platform

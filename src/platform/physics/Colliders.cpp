/*
 * Supplies the outlines for four kinds of collider, each centred or drawn in its object's own
 * space. A setter stores the new shape and calls OutlineChanged, whereupon the base class asks
 * MakeOutline again when it next needs the shape.
 */
#include "platform/physics/Colliders.h"

#include "platform/description/Register.h"
#include "platform/drawing/SpriteRenderer.h"
#include "platform/objects/SceneObject.h"

PLATFORM_REGISTER(platform::BoxCollider)
PLATFORM_REGISTER(platform::CircleCollider)
PLATFORM_REGISTER(platform::PolygonCollider)
PLATFORM_REGISTER(platform::EdgeCollider)

namespace platform {

void BoxCollider::SetSize(Vector2 newSize) {
    size = newSize;
    OutlineChanged();
}

Outline BoxCollider::MakeOutline() const {
    const Vector2 half = size / 2;
    // Anticlockwise around the origin: size (2, 1) runs from (-1, -0.5) to (1, 0.5).
    return {.paths = {{{-half.x, -half.y}, {half.x, -half.y}, {half.x, half.y}, {-half.x, half.y}}}};
}

void CircleCollider::SetRadius(float newRadius) {
    radius = newRadius;
    OutlineChanged();
}

Outline CircleCollider::MakeOutline() const { return {.kind = Outline::Kind::Circle, .radius = radius}; }

void PolygonCollider::SetPaths(std::vector<Path> newPaths) {
    paths = std::move(newPaths);
    OutlineChanged();
}

void PolygonCollider::EnterService() {
    // Forgets the outline of an earlier sprite, so that the one shown now is read.
    if (paths.empty()) OutlineChanged();
    Collider::EnterService();
}

Outline PolygonCollider::MakeOutline() const {
    if (!paths.empty()) return {.paths = paths};
    const Ref<SpriteRenderer> shown = Object().Find<SpriteRenderer>();
    // Without a sprite the outline is empty and no fixtures are made.
    return shown && shown->GetSprite() ? Outline{.paths = shown->GetSprite()->Outlines()} : Outline();
}

void EdgeCollider::SetPoints(Path newPoints) {
    points = std::move(newPoints);
    OutlineChanged();
}

Outline EdgeCollider::MakeOutline() const { return {.kind = Outline::Kind::Line, .paths = {points}}; }

}  // namespace platform

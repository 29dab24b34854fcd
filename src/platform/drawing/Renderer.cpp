#include "platform/drawing/Renderer.h"

#include <cmath>

#include "platform/description/Register.h"
#include "platform/graphics/Painter.h"
#include "platform/objects/Transform.h"

PLATFORM_REGISTER(platform::Renderer)

namespace platform {

void Renderer::SetMaterial(std::shared_ptr<Material> shared) {
    material = std::move(shared);
    isOwnMaterial = false;
}

Material& Renderer::OwnMaterial() {
    if (!isOwnMaterial)
        material = material ? std::make_shared<Material>(*material) : std::make_shared<Material>();
    isOwnMaterial = true;
    return *material;
}

void Renderer::Paint(Painter& painter, std::span<const Vertex> vertices, std::span<const uint16_t> corners,
                     const Matrix& toWorld, const Texture* texture) const {
    painter.Triangles(vertices, corners, toWorld, material.get(), texture, &overrides);
}

Box Renderer::InWorld(const Box& local) const {
    const Matrix& toWorld = Place().ToWorld();
    Vector3 extents;
    for (int axis = 0; axis < 3; ++axis) {
        const Vector3 along = toWorld.Column(axis) * (&local.extents.x)[axis];
        extents += {std::abs(along.x), std::abs(along.y), std::abs(along.z)};
    }
    return {toWorld.Point(local.centre), extents};
}

}  // namespace platform

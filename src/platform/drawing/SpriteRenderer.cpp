#include "platform/drawing/SpriteRenderer.h"

#include <array>

#include "platform/description/Register.h"
#include "platform/graphics/Painter.h"
#include "platform/objects/Transform.h"

PLATFORM_REGISTER(platform::SpriteRenderer)

namespace platform {

Box SpriteRenderer::LocalBounds() const { return sprite ? sprite->Bounds() : Box(); }
Box SpriteRenderer::Bounds() const { return InWorld(LocalBounds()); }

void SpriteRenderer::Draw(Painter& painter) {
    if (!sprite) return;
    Vector2 offset;
    if (textureOffset != Vector2() && !sprite->IsPacked()) {
        offset = textureOffset;
        sprite->GetTexture()->SetWrap(Wrap::Repeat);
    }
    std::vector<Vertex> vertices;
    for (const SpriteCorner& corner : sprite->Corners())
        vertices.push_back({corner.place, corner.uv + offset, colour});
    Paint(painter, vertices, sprite->Triangles(), Place().ToWorld(), sprite->GetTexture().get());
}

}  // namespace platform

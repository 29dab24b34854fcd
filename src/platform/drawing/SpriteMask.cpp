#include "platform/drawing/SpriteMask.h"

#include "platform/description/Register.h"
#include "platform/graphics/Painter.h"
#include "platform/objects/Transform.h"

PLATFORM_REGISTER(platform::SpriteMask)

namespace platform {

void SpriteMask::Draw(Painter& painter) const {
    if (!sprite) return;
    std::vector<Vertex> vertices;
    for (const SpriteCorner& corner : sprite->Corners())
        vertices.push_back({corner.place, corner.uv, Colour()});
    painter.SetMasking(Masking::Mark, cutoff);
    painter.Triangles(vertices, sprite->Triangles(), Place().ToWorld(), nullptr, sprite->GetTexture().get());
}

}  // namespace platform

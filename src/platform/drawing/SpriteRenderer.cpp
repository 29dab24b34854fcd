#include "platform/drawing/SpriteRenderer.h"

#include "platform/description/Register.h"
#include "platform/graphics/Painter.h"
#include "platform/objects/Behaviour.h"
#include "platform/objects/Transform.h"

PLATFORM_REGISTER(platform::SpriteRenderer)

namespace platform {

template const ValueForm& FormOf<Ref<SpriteRenderer>>();

Box SpriteRenderer::LocalBounds() const { return sprite ? sprite->Bounds() : Box(); }
Box SpriteRenderer::Bounds() const { return InWorld(LocalBounds()); }

void SpriteRenderer::Draw(Painter& painter) {
    if (!sprite) return;
    Vector2 offset;
    if (textureOffset != Vector2() && !sprite->IsPacked()) {
        offset = textureOffset;
        sprite->GetTexture()->SetWrap(Wrap::Repeat);
    }
    Paint(painter, sprite->Vertices(colour, offset), Sprite::triangles, Place().ToWorld(),
          sprite->GetTexture().get());
}

}  // namespace platform

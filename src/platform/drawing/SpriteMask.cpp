#include "platform/drawing/SpriteMask.h"

#include "platform/description/Register.h"
#include "platform/graphics/Painter.h"
#include "platform/objects/Behaviour.h"
#include "platform/objects/Transform.h"

PLATFORM_REGISTER(platform::SpriteMask)

namespace platform {

void SpriteMask::Draw(Painter& painter) const {
    if (!sprite) return;
    painter.SetMasking(Masking::Mark, cutoff);
    painter.Triangles(sprite->Vertices(), Sprite::triangles, Place().ToWorld(), nullptr,
                      sprite->GetTexture().get());
}

}  // namespace platform

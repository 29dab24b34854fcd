/*
 * Paints and erases dots on a texture that serves as the sprite of a mask. `Reset` makes the
 * texture, so it has to run before any drawing.
 */
#include "engines/tracing/StrokeMask.h"

#include "platform/base/Maths.h"

namespace Tindle::Tracing {

void StrokeMask::Reset() {
    fastTexture.emplace(texRez, texRez, PixelFormat::Rgba8, Mips::None, texSize);
    fastTexture->Texture()->SetName("TraceMaskTexture");
    fastTexture->Fill(fillColour);
    const std::shared_ptr<Sprite> sprite = fastTexture->CreateSprite();
    sprite->SetName("TraceMaskSprite");
    spriteMask->SetSprite(sprite);
    UpdateSprite();
}

void StrokeMask::SetDrawParameters(int32_t newRadius, float newTexSize, int32_t newTexRez) {
    // Takes effect with the next dots, while size and resolution wait for `Reset` to make a new
    // texture.
    drawRadius = newRadius;
    texSize = newTexSize;
    texRez = newTexRez;
}

void StrokeMask::DrawDots(std::span<const Vector2> positions) {
    if (hasSoftEdge)
        fastTexture->DrawSoftDots(positions, drawColour, drawOffset, drawRadius);
    else
        fastTexture->DrawDots(positions, drawColour, drawOffset, drawRadius);
    UpdateSprite();
}

void StrokeMask::EraseDots(std::span<const Vector2> positions) {
    // A `drawRadius` of 10 erases with 12, and without soft dots even where `hasSoftEdge` is set.
    const int eraseRadius = int(RoundHalfToEven(float(drawRadius) * EraseScaleFactor));
    fastTexture->DrawDots(positions, fillColour, drawOffset, eraseRadius);
    UpdateSprite();
}

}  // namespace Tindle::Tracing

#pragma once

#include <memory>
#include <span>
#include <vector>

#include "platform/drawing/Sprite.h"
#include "platform/graphics/PixelTexture.h"

namespace Fenn::Foundation {

// Circles, dots and lines on the pixels of a texture, which shows them after `Apply`. Pixel (x, y) is number
// x + y * Width(). Outlines in opaque black survive everything but `Fill`.
class FastTexture {
public:
    // `textureSize` is half of the world that the texture covers, in units.
    FastTexture(int resolutionX, int resolutionY, PixelFormat format, Mips mipmap, float textureSize);
    FastTexture(int width, int height, PixelFormat format, Mips mipmap);

    // A copy of another texture's pixels.
    FastTexture(const PixelTexture& source, Mips mipmap, PixelFormat format);

    int Width() const { return width; }
    int Height() const { return height; }
    std::span<const Colour32> Pixels() const { return Buffer().Pixels(); }
    std::span<Colour32> Pixels() { return Buffer().Edit(); }
    const std::shared_ptr<PixelTexture>& Texture() const { return texture; }

    void Apply() { Buffer().Upload(); }
    void ClearTexture() { texture = nullptr; }  // nothing can be drawn from then on
    std::shared_ptr<Sprite> CreateSprite(float pivotX = 0.5f, float pivotY = 0.5f) const;

    Colour GetPixel(int x, int y) const;  // throws a `std::out_of_range`
    void Fill(const Colour& colour) { Buffer().Fill(colour.To32()); }

    // Radii are pixels. The radius itself is left out: 1 paints the centre alone.
    void DrawCircle(int x, int y, int radius, const Colour& colour);
    void DrawCircles(std::span<const Vector2Int> dots, int radius, const Colour& colour);
    void DrawDot(float x, float y, Vector2 drawOffset, int drawRadius, const Colour& colour);

    // From here on places are units of the world, with the texture's middle at the origin, and offsets
    // pixels.
    void DrawDots(std::span<const Vector2> dots, const Colour& colour, Vector2 drawOffset, int drawRadius);

    // With smooth edges, between the pixels, too. They never make a pixel more transparent.
    void DrawSoftDots(std::span<const Vector2> dots, const Colour& colour, Vector2 drawOffset,
                      int drawRadius);

    // Dots at every step; without a step the last one alone.
    void DrawLine(Vector3 from, Vector3 dest, const Colour& colour, Vector2 drawOffset, int drawRadius,
                  float drawStepSize);

private:
    PixelTexture& Buffer() const;
    Vector2 InPixels(Vector2 dot) const;

    float textureSize = 1;
    int width;
    int height;
    std::shared_ptr<PixelTexture> texture;
};

}  // namespace Fenn::Foundation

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
    FastTexture(int resolutionX, int resolutionY, platform::PixelFormat format, platform::Mips mipmap,
                float textureSize);
    FastTexture(int width, int height, platform::PixelFormat format, platform::Mips mipmap);

    // A copy of another texture's pixels.
    FastTexture(const platform::PixelTexture& source, platform::Mips mipmap, platform::PixelFormat format);

    int Width() const { return width; }
    int Height() const { return height; }
    std::span<const platform::Colour32> Pixels() const { return Buffer().Pixels(); }
    std::span<platform::Colour32> Pixels() { return Buffer().Edit(); }
    const std::shared_ptr<platform::PixelTexture>& Texture() const { return texture; }

    void Apply() { Buffer().Upload(); }
    void ClearTexture() { texture = nullptr; }  // nothing can be drawn from then on
    std::shared_ptr<platform::Sprite> CreateSprite(float pivotX = 0.5f, float pivotY = 0.5f) const;

    platform::Colour GetPixel(int x, int y) const;  // throws a `std::out_of_range`
    void Fill(const platform::Colour& colour) { Buffer().Fill(colour.To32()); }

    // Radii are pixels. The radius itself is left out: 1 paints the centre alone.
    void DrawCircle(int x, int y, int radius, const platform::Colour& colour);
    void DrawCircles(std::span<const platform::Vector2Int> dots, int radius, const platform::Colour& colour);
    void DrawDot(float x, float y, platform::Vector2 drawOffset, int drawRadius,
                 const platform::Colour& colour);

    // From here on places are units of the world, with the texture's middle at the origin, and offsets
    // pixels.
    void DrawDots(std::span<const platform::Vector2> dots, const platform::Colour& colour,
                  platform::Vector2 drawOffset, int drawRadius);

    // Dots at every step; without a step the last one alone.
    void DrawLine(platform::Vector3 from, platform::Vector3 dest, const platform::Colour& colour,
                  platform::Vector2 drawOffset, int drawRadius, float drawStepSize);

private:
    platform::PixelTexture& Buffer() const;

    float textureSize = 1;
    int width;
    int height;
    std::shared_ptr<platform::PixelTexture> texture;
};

}  // namespace Fenn::Foundation

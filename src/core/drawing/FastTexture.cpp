/*
 * Paints circles, dots and lines into the pixels of a shared texture. DrawLine turns a line into
 * dots for DrawDots, which maps them to pixels and goes through DrawDot to DrawCircle;
 * DrawSoftDots writes its graded pixels itself. Both painters clip to the texture with Reach
 * before they ask Buffer for the rows they touch.
 */
#include "core/drawing/FastTexture.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include <boost/describe/enum_to_string.hpp>
#include <fmt/format.h>

#include "core/drawing/ColorExtensions.h"
#include "platform/base/Errors.h"
#include "platform/base/Maths.h"

namespace Fenn::Foundation {

FastTexture::FastTexture(int width, int height, PixelFormat format, Mips mipmap)
    : width(width),
      height(height),
      texture(std::make_shared<PixelTexture>(Vector2Int{width, height}, format, mipmap)) {
    texture->SetName(fmt::format("FastTexture {} {}", width, height));
}

FastTexture::FastTexture(int resolutionX, int resolutionY, PixelFormat format, Mips mipmap, float textureSize)
    : FastTexture(resolutionX, resolutionY, format, mipmap) {
    // Set here because a constructor that delegates cannot initialise members as well.
    this->textureSize = textureSize;
    texture->SetName(fmt::format("FastTexture {}", boost::describe::enum_to_string(format, "")));
}

FastTexture::FastTexture(const PixelTexture& source, Mips mipmap, PixelFormat format)
    : FastTexture(source.Size().x, source.Size().y, format, mipmap) {
    texture->SetName("FastTexture " + source.Name());
    // The sizes agree, as the texture was just made with the source's size.
    texture->SetPixels(source.Pixels());
}

PixelTexture& FastTexture::Buffer() const {
    if (!texture) throw StateError("The texture was cleared.");
    return *texture;
}

std::shared_ptr<Sprite> FastTexture::CreateSprite(float pivotX, float pivotY) const {
    return Sprite::Over(texture, {pivotX, pivotY});
}

Colour FastTexture::GetPixel(int x, int y) const {
    if (x < 0 || y < 0 || x >= width || y >= height)
        throw std::out_of_range(fmt::format("({}, {}) lies outside of the texture.", x, y));
    return Pixels()[size_t(x) + size_t(y) * size_t(width)];
}

static bool IsOutline(Colour32 pixel) {
    // Each channel may be off by one, so (1, 1, 1, 254) still counts as outline.
    return ColorExtensions::NearlyEqual(pixel, Colour32{0, 0, 0, 255}, 2);
}

// The pixels that a dot may reach, of so many in a row; none for what is no number.
static std::pair<int, int> Reach(double centre, double radius, int length) {
    // Clamping comes before the cast, since casting a double outside of int's range is undefined.
    // The order of arguments matters: std::max(0.0, NaN) gives 0, so both ends become 0 and the
    // reach is empty.
    const auto pixel = [length](double place) { return int(std::min(std::max(0.0, place), double(length))); };
    // The second number is one past the last pixel: centre 5 and radius 2 in a row of 6 give 3 and
    // 6, cut down from 7.
    return {pixel(std::floor(centre - radius)), pixel(std::ceil(centre + radius))};
}

void FastTexture::DrawCircle(int x, int y, int radius, const Colour& colour) {
    const auto [left, right] = Reach(x, radius, width);
    const auto [bottom, top] = Reach(y, radius, height);
    // Also taken for a radius of 0 or less.
    if (left >= right || bottom >= top) return;

    const Colour32 paint = colour.To32();
    const std::span<Colour32> rows = Buffer().Edit(bottom, top - bottom);
    // In 64 bits, because the square of a large radius overflows an int.
    const int64_t squaredRadius = int64_t(radius) * radius;
    for (int64_t j = bottom; j < top; ++j) {
        // The span starts at row `bottom`, not at row 0.
        Colour32* const row = rows.data() + (j - bottom) * width;
        // With radius 2 the squared distance must stay below 4, which paints the 3 by 3 block
        // around the centre.
        for (int64_t i = left; i < right; ++i)
            if ((x - i) * (x - i) + (y - j) * (y - j) < squaredRadius && !IsOutline(row[i])) row[i] = paint;
    }
}

void FastTexture::DrawCircles(std::span<const Vector2Int> dots, int radius, const Colour& colour) {
    for (const Vector2Int dot : dots) DrawCircle(dot.x, dot.y, radius, colour);
}

void FastTexture::DrawDot(float x, float y, Vector2 drawOffset, int drawRadius, const Colour& colour) {
    const float column = RoundHalfToEven(x + drawOffset.x);
    const float row = RoundHalfToEven(y + drawOffset.y);
    const auto touches = [&](float centre, int length) {  // false also for what is no number
        // Compared as floats, before the casts below, because casting NaN or a huge float to int
        // is undefined.
        return centre + float(drawRadius) > 0 && centre - float(drawRadius) < float(length);
    };
    if (touches(column, width) && touches(row, height)) DrawCircle(int(column), int(row), drawRadius, colour);
}

Vector2 FastTexture::InPixels(Vector2 dot) const {
    // With a textureSize of 5 and a width of 100, x = -5 lands on 0, x = 0 on 50 and x = 5 on 100.
    return {Remap(dot.x, -textureSize, textureSize, 0, float(width)),
            Remap(dot.y, -textureSize, textureSize, 0, float(height))};
}

void FastTexture::DrawDots(std::span<const Vector2> dots, const Colour& colour, Vector2 drawOffset,
                           int drawRadius) {
    for (const Vector2 dot : dots) {
        const Vector2 centre = InPixels(dot);
        DrawDot(centre.x, centre.y, drawOffset, drawRadius, colour);
    }
}

void FastTexture::DrawSoftDots(std::span<const Vector2> dots, const Colour& colour, Vector2 drawOffset,
                               int drawRadius) {
    const Colour32 paint = colour.To32();
    const float radius = float(drawRadius);
    for (const Vector2 dot : dots) {
        const Vector2 centre = InPixels(dot) + drawOffset;
        const auto [left, right] = Reach(centre.x, radius, width);
        const auto [bottom, top] = Reach(centre.y, radius, height);
        if (left >= right || bottom >= top) continue;
        const std::span<Colour32> rows = Buffer().Edit(bottom, top - bottom);
        for (int y = bottom; y < top; ++y)
            for (int x = left; x < right; ++x) {
                // Full up to one pixel inside the radius, then fading to nothing at it: with
                // radius 3, a distance of 2 gives 1, 2.5 gives 0.5 and 3 gives 0.
                const float share = std::clamp(radius - Distance(centre, {float(x), float(y)}), 0.0f, 1.0f);
                const auto alpha = uint8_t(share * float(paint.a));
                Colour32& pixel = rows[size_t(y - bottom) * size_t(width) + size_t(x)];
                // The stronger alpha wins and nothing adds up, so overlapping dots don't darken
                // each other's edges. Opaque pixels, outlines among them, can't be exceeded and
                // stay.
                if (alpha > pixel.a) pixel = {paint.r, paint.g, paint.b, alpha};
            }
    }
}

void FastTexture::DrawLine(Vector3 from, Vector3 dest, const Colour& colour, Vector2 drawOffset,
                           int drawRadius, float drawStepSize) {
    std::vector<Vector2> dots;
    // Steps are measured with z included, although the dots drop it.
    float left = Distance(from, dest);
    // From 0 to 1 with a step of 0.4, this makes dots at 0, 0.4 and 0.8. A distance that is NaN or
    // infinite makes none.
    while (drawStepSize > 0 && left > 0.1f && std::isfinite(left)) {
        dots.push_back(from.XY());
        from = MoveTowards(from, dest, drawStepSize);
        const float next = Distance(from, dest);
        if (next >= left) break;  // a step too small to get anywhere
        left = next;
    }
    // The end gets its dot in every case.
    dots.push_back(dest.XY());
    DrawDots(dots, colour, drawOffset, drawRadius);
}

}  // namespace Fenn::Foundation

/*
 * Holds a colour in two forms: bytes for storage and floats for arithmetic. Bytes turn into floats
 * implicitly, while the way back, To32(), has to be called because it clamps and rounds. The
 * operators work on alpha like on the other channels and do not clamp.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "platform/base/Describe.h"
#include "platform/base/Vectors.h"

namespace platform {

// Four 8-bit channels, as textures hold them.
struct Colour32 {
    uint8_t r = 0;
    uint8_t g = 0;
    uint8_t b = 0;
    // Opaque black by default, whereas Colour starts as opaque white.
    uint8_t a = 255;

    // Compares exactly, unlike Colour.
    friend constexpr bool operator==(Colour32, Colour32) = default;

    BOOST_DESCRIBE_CLASS(Colour32, (), (r, g, b, a), (), ())
};

// Channels from 0 to 1, in gamma space, alpha not multiplied in.
struct Colour {
    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;

    constexpr Colour() = default;
    constexpr Colour(float r, float g, float b, float a = 1) : r(r), g(g), b(b), a(a) {}
    // Dividing by 255 maps 255 to exactly 1, and To32() gives the same bytes back.
    constexpr Colour(Colour32 c) : r(c.r / 255.0f), g(c.g / 255.0f), b(c.b / 255.0f), a(c.a / 255.0f) {}

    // "#BFE8F5", or "#BFE8F580" with alpha.
    static std::optional<Colour> Parse(std::string_view text);
    std::string ToText() const;

    constexpr Colour WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    Colour32 To32() const;

    friend constexpr Colour operator+(Colour a, Colour b) {
        // Sums may leave the range from 0 to 1; they stay so until To32() clamps them.
        return {a.r + b.r, a.g + b.g, a.b + b.b, a.a + b.a};
    }
    friend constexpr Colour operator-(Colour a, Colour b) {
        return {a.r - b.r, a.g - b.g, a.b - b.b, a.a - b.a};
    }
    friend constexpr Colour operator*(Colour a, Colour b) {
        return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a};
    }
    // Scales alpha as well; WithAlpha() can put the old one back.
    friend constexpr Colour operator*(Colour a, float f) { return {a.r * f, a.g * f, a.b * f, a.a * f}; }
    // With the tolerance of vectors.
    friend constexpr bool operator==(Colour a, Colour b) {
        // Being near is not transitive: a may equal b and b equal c while a differs from c.
        const Colour apart = a - b;
        return apart.r * apart.r + apart.g * apart.g + apart.b * apart.b + apart.a * apart.a <
               sameSquaredDistance;
    }

    BOOST_DESCRIBE_CLASS(Colour, (), (r, g, b, a), (), ())
};

}  // namespace platform

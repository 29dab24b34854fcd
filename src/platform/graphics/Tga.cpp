/*
 * Puts an 18-byte header before the pixels and stores each of them as blue, green, red, alpha, the
 * order that the format asks for.
 */
#include "platform/graphics/Tga.h"

#include <fmt/format.h>

#include "platform/base/Errors.h"

namespace platform {

std::string WriteTga(std::span<const Colour32> pixels, Vector2Int size) {
    if (pixels.size() != size_t(size.x) * size_t(size.y))
        throw ArgumentError(fmt::format("{} pixels do not fill {} by {}.", pixels.size(), size.x, size.y));
    constexpr char trueColour = 2, bitsOfAPixel = 32, bitsOfAlpha = 8;
    std::string file(18, '\0');
    file[2] = trueColour;
    // Sizes take two bytes, the low one first: 300 is stored as 44 and 1.
    file[12] = char(size.x & 0xFF);
    file[13] = char(size.x >> 8);
    file[14] = char(size.y & 0xFF);
    file[15] = char(size.y >> 8);
    file[16] = bitsOfAPixel;
    // The bits above the alpha count stay clear, which means that the bottom row comes first.
    file[17] = bitsOfAlpha;
    file.reserve(file.size() + pixels.size_bytes());
    for (const Colour32 pixel : pixels)
        file.append({char(pixel.b), char(pixel.g), char(pixel.r), char(pixel.a)});
    return file;
}

}  // namespace platform

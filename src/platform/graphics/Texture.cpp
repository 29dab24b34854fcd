/*
 * Keeps what textures share: numbers that tell one look from another, the filter and wrap they are
 * sampled with, and the making of their storage on the graphics card. A change of the look goes
 * through HasChanged, which hands out a new edition; Bind then uses the present pixels and
 * sampling.
 */
#include "platform/graphics/Texture.h"

#include <atomic>

#include <GLES3/gl3.h>
#include <fmt/format.h>

#include "platform/base/Errors.h"
#include "platform/description/Register.h"
#include "platform/graphics/Graphics.h"
#include "platform/runtime/Runtime.h"

PLATFORM_REGISTER(platform::Texture)

namespace platform {

Texture::Texture(Vector2Int size, PixelFormat format, Mips mips) : size(size), format(format), mips(mips) {
    if (size.x < 1 || size.y < 1)
        throw ArgumentError(fmt::format("A texture cannot be {} by {} pixels.", size.x, size.y));
    HasChanged();
}

static uint64_t NextEdition() {
    static std::atomic<uint64_t> last = 0;  // pictures are made by several threads
    return ++last;
}

void Texture::HasChanged() {
    edition = wholeEdition = NextEdition();
    changes = {};
}

void Texture::HasChanged(std::span<const Rect> places) {
    // wholeEdition stays, so whoever has copied that one needs only the places in `changes`, each
    // laid with the edition of its change.
    edition = NextEdition();
    if (changes.IsEmpty()) changes = Mosaic(size);
    for (const Rect& place : places) changes.Lay(place, {}, edition);
}

Rect Texture::OpaquePart() const {
    if (format == PixelFormat::Rgb8) return {0, 0, 1, 1};
    return wrap == Wrap::Clamp ? opaquePart : Rect();  // the others mix opposite edges
}

void Texture::SetFilter(Filter newFilter) {
    if (newFilter == filter) return;
    filter = newFilter;
    HasChanged();
}

void Texture::SetWrap(Wrap newWrap) {
    if (newWrap == wrap) return;
    wrap = newWrap;
    HasChanged();
}

void Texture::Bind(int unit, std::optional<Wrap> wrapInstead) const {
    if (!HasPixels()) throw StateError(fmt::format("The pixels of '{}' were given back.", Name()));
    glActiveTexture(GLenum(GL_TEXTURE0 + unit));
    glBindTexture(GL_TEXTURE_2D, OnCard().Name());
    The<Graphics>().UseSampler(unit, filter, wrapInstead.value_or(wrap), mips);
}

GpuObject Texture::MakeOnCard(Vector2Int sizeThere) const {
    GLuint name = 0;
    glGenTextures(1, &name);
    GpuObject made(name, [](uint32_t name) { glDeleteTextures(1, &name); });
    glBindTexture(GL_TEXTURE_2D, name);
    int levels = 1;
    // Counts the halvings down to one pixel: 256 by 64 gives 9 levels, as 256 >> 8 is 1 and 256 >>
    // 9 is 0.
    if (HasMips())
        while (std::max(sizeThere.x, sizeThere.y) >> levels) ++levels;
    // The storage has four channels for every format, so sampling makes up for those that are not
    // kept: Rgb8 reads alpha as 1, Alpha8 reads its colours as 1. AsKept does the same to a single
    // pixel in memory.
    glTexStorage2D(GL_TEXTURE_2D, levels, GL_RGBA8, sizeThere.x, sizeThere.y);
    if (format != PixelFormat::Rgba8) {
        const GLint alpha = format == PixelFormat::Alpha8 ? GL_ALPHA : GL_ONE;
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_A, alpha);
    }
    if (format == PixelFormat::Alpha8)
        for (const GLenum channel : {GL_TEXTURE_SWIZZLE_R, GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B})
            glTexParameteri(GL_TEXTURE_2D, channel, GL_ONE);
    return made;
}

Colour32 Texture::AsKept(Colour32 pixel) const {
    if (format == PixelFormat::Rgb8) return {pixel.r, pixel.g, pixel.b, 255};
    if (format == PixelFormat::Alpha8) return {255, 255, 255, pixel.a};
    return pixel;
}

}  // namespace platform

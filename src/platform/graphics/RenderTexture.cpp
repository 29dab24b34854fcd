/*
 * Gives render textures their pixels and takes them back. A surface is a colour texture, the
 * framebuffer that draws into it and, if asked for, a stencil buffer; `Resize` takes one from the
 * pool or makes it, and `Release` returns it. The texture holds the pool weakly, so it may outlive
 * the graphics, but can then get no new pixels. Making, discarding and reading surfaces leave
 * their framebuffer bound, so whoever draws next must bind their own.
 */
#include "platform/graphics/RenderTexture.h"

#include <algorithm>

#include <GLES3/gl3.h>
#include <fmt/format.h>

#include "platform/base/Errors.h"
#include "platform/description/Register.h"
#include "platform/graphics/Graphics.h"
#include "platform/runtime/Runtime.h"

PLATFORM_REGISTER(platform::RenderTexture)

namespace platform {

RenderTexture::RenderTexture(const RenderTexturePlan& plan)
    : Texture(plan.size, plan.format, plan.mips), stencil(plan.stencil), pool(The<Graphics>().Pool()) {
    SetFilter(plan.filter);
    SetWrap(plan.wrap);
    Resize(plan.size);
}

// The old surface must go back before `size` changes, since the pool files it under the plan that
// the texture has at that moment. From 512 x 512 to 256 x 256, it is filed as 512 and a 256 is
// looked for.
void RenderTexture::Resize(Vector2Int newSize) {
    Release();
    size = newSize;
    const std::shared_ptr<SurfacePool> shared = pool.lock();
    if (!shared) throw StateError(fmt::format("'{}' has outlived the graphics.", Name()));
    std::optional<Surface> spare = shared->Take(*this);
    surface = spare ? std::move(*spare) : MakeSurface();
    HasChanged();
}

void RenderTexture::Release() {
    if (!HasPixels()) return;
    if (const std::shared_ptr<SurfacePool> shared = pool.lock()) shared->Put(*this, std::move(surface));
    // Without a pool this frees the surface. In both cases it empties `colour`, which is what
    // `HasPixels` looks at, so a second `Release` does nothing.
    surface = {};
    HasChanged();
}

RenderTexture::Surface RenderTexture::MakeSurface() const {
    Surface made;
    made.colour = MakeOnCard();
    GLuint frame = 0;
    glGenFramebuffers(1, &frame);
    made.frame = GpuObject(frame, [](uint32_t name) { glDeleteFramebuffers(1, &name); });
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, made.colour.Name(), 0);
    if (stencil == Stencil::None) return made;

    // The stencil comes in a format packed with depth, hence the joint attachment point.
    GLuint buffer = 0;
    glGenRenderbuffers(1, &buffer);
    made.stencil = GpuObject(buffer, [](uint32_t name) { glDeleteRenderbuffers(1, &name); });
    glBindRenderbuffer(GL_RENDERBUFFER, buffer);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, size.x, size.y);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, buffer);
    return made;
}

uint32_t RenderTexture::Frame() const {
    if (!HasPixels()) throw StateError(fmt::format("The pixels of '{}' were given back.", Name()));
    return surface.frame.Name();
}

// Only the colour is given up; the stencil keeps its contents.
void RenderTexture::Discard() {
    glBindFramebuffer(GL_FRAMEBUFFER, Frame());
    const GLenum colour = GL_COLOR_ATTACHMENT0;
    glInvalidateFramebuffer(GL_FRAMEBUFFER, 1, &colour);
    HasChanged();
}

// Drawing changes level 0 alone, so the smaller levels stay old until this is called.
void RenderTexture::MakeMips() {
    if (!HasMips() || !HasPixels()) return;
    glBindTexture(GL_TEXTURE_2D, surface.colour.Name());
    glGenerateMipmap(GL_TEXTURE_2D);
    HasChanged();
}

std::vector<Colour32> RenderTexture::Read() const {
    // Multiplied as `size_t`, because 50000 x 50000 would overflow an `int`.
    std::vector<Colour32> pixels(size_t(size.x) * size_t(size.y));
    glBindFramebuffer(GL_FRAMEBUFFER, Frame());
    glReadPixels(0, 0, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    if (format != PixelFormat::Rgba8)
        for (Colour32& pixel : pixels) pixel = AsKept(pixel);
    return pixels;
}

// The pixel must lie within the texture; GL defines no result outside. Like `Read`, it waits until
// the card has finished drawing.
Colour32 RenderTexture::ReadPixel(int x, int y) const {
    Colour32 pixel;
    glBindFramebuffer(GL_FRAMEBUFFER, Frame());
    glReadPixels(x, y, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, &pixel);
    return AsKept(pixel);
}

// Filter and wrap are not compared, so a surface may pass to a texture that has others.
std::optional<RenderTexture::Surface> SurfacePool::Take(const RenderTexture& fitting) {
    const auto found = std::ranges::find_if(spares, [plan = fitting.Plan()](const Spare& spare) {
        return spare.plan.size == plan.size && spare.plan.format == plan.format &&
               spare.plan.mips == plan.mips && spare.plan.stencil == plan.stencil;
    });
    if (found == spares.end()) return std::nullopt;
    RenderTexture::Surface surface = std::move(found->surface);
    spares.erase(found);
    return surface;
}

void SurfacePool::Put(const RenderTexture& owner, RenderTexture::Surface surface) {
    // A fifth surface pushes out the first in the list, which has rested longest.
    if (spares.size() == mostSpares) spares.erase(spares.begin());
    spares.push_back({owner.Plan(), std::move(surface), The<Clock>().UnscaledNow()});
}

void SurfacePool::ForgetOld() {
    // At 12 seconds the limit is 7: a spare from 6.9 goes, one from 7 stays.
    const double oldest = The<Clock>().UnscaledNow() - longestRest;
    std::erase_if(spares, [=](const Spare& spare) { return spare.since < oldest; });
}

}  // namespace platform

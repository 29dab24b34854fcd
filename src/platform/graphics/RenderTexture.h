#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "platform/graphics/Texture.h"

namespace platform {

enum class Stencil { None, EightBits };

struct RenderTexturePlan {
    Vector2Int size;
    PixelFormat format = PixelFormat::Rgba8;
    Mips mips = Mips::None;
    Filter filter = Filter::Bilinear;
    Wrap wrap = Wrap::Clamp;
    Stencil stencil = Stencil::None;  // needed where sprite masks are drawn
};

class SurfacePool;

// A texture that is drawn into. Its pixels come from a pool and go back there with `Release`, or with the
// last who holds it; what was painted before may still stand in them. 8-bit colours survive exactly.
class RenderTexture : public Texture {
public:
    explicit RenderTexture(const RenderTexturePlan& plan);
    ~RenderTexture() override { Release(); }

    RenderTexturePlan Plan() const { return {size, format, mips, GetFilter(), GetWrap(), stencil}; }

    // Gives the pixels back at once, whoever still holds the texture.
    void Release();
    bool HasPixels() const override { return bool(surface.colour); }

    // Of another size from now on; the pixels are lost.
    void Resize(Vector2Int newSize);

    // Tells that nobody needs the present pixels.
    void Discard();
    void MakeMips();

    // All pixels, now: number x + y * width is pixel (x, y), row 0 at the bottom.
    std::vector<Colour32> Read() const;
    Colour32 ReadPixel(int x, int y) const;

protected:
    const GpuObject& OnCard() const override { return surface.colour; }

private:
    friend class Graphics;
    friend class SurfacePool;

    // What the pool keeps.
    struct Surface {
        GpuObject colour;
        GpuObject stencil;
        GpuObject frame;
    };

    Surface MakeSurface() const;
    uint32_t Frame() const;  // to draw into; throws a `StateError` once the pixels were given back

    Stencil stencil;
    Surface surface;
    std::weak_ptr<SurfacePool> pool;

    BOOST_DESCRIBE_CLASS(RenderTexture, (Texture), (), (), ())
};

// Surfaces that nobody paints on at present. The oldest go when there are many, and each after a while.
class SurfacePool {
public:
    std::optional<RenderTexture::Surface> Take(const RenderTexture& fitting);
    void Put(const RenderTexture& owner, RenderTexture::Surface surface);
    void ForgetOld();

private:
    static constexpr size_t mostSpares = 4;
    static constexpr double longestRest = 5;  // seconds

    struct Spare {
        RenderTexturePlan plan;
        RenderTexture::Surface surface;
        double since = 0;
    };
    std::vector<Spare> spares;  // the oldest first
};

}  // namespace platform

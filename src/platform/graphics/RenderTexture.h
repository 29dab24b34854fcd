#pragma once

#include <memory>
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

class RenderTexturePool;

// A texture that is drawn into. Its pixels come from a pool and go back there with `Release`, or with the
// last who holds it; what was painted before may still stand in them. 8-bit colours survive exactly.
class RenderTexture : public Texture {
public:
    explicit RenderTexture(const RenderTexturePlan& plan);
    static std::shared_ptr<RenderTexture> Take(const RenderTexturePlan& plan) {
        return std::make_shared<RenderTexture>(plan);
    }
    ~RenderTexture() override { Release(); }

    const RenderTexturePlan Plan() const;

    // Gives the pixels back at once, whoever still holds the texture.
    void Release();
    bool HasPixels() const override { return bool(pixels.colour); }

    // Of another size from now on; the pixels are lost.
    void Resize(Vector2Int newSize);

    // Tells that nobody needs the present pixels.
    void Discard();
    void MakeMips();

    // All pixels, now: number x + y * width is pixel (x, y), row 0 at the bottom.
    std::vector<Colour32> Read() const;

protected:
    const GpuObject& OnCard() const override { return pixels.colour; }

private:
    friend class Graphics;
    friend class RenderTexturePool;

    // What the pool keeps.
    struct Surface {
        GpuObject colour;
        GpuObject stencil;
        GpuObject frame;
    };

    Stencil stencil;
    Surface pixels;
    std::weak_ptr<RenderTexturePool> pool;

    BOOST_DESCRIBE_CLASS(RenderTexture, (Texture), (), (), ())
};

}  // namespace platform

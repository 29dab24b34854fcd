#pragma once

#include <cstdint>
#include <optional>
#include <span>

#include "platform/assets/Assets.h"
#include "platform/base/Colour.h"
#include "platform/base/Vectors.h"
#include "platform/graphics/GpuObject.h"
#include "platform/graphics/Mosaic.h"

namespace platform {

enum class Filter { Point, Bilinear };
BOOST_DESCRIBE_ENUM(Filter, Point, Bilinear)

enum class Wrap { Clamp, Repeat, Mirror };
BOOST_DESCRIBE_ENUM(Wrap, Clamp, Repeat, Mirror)

// What a texture keeps of its pixels: Rgb8 reads as opaque, Alpha8 as white with its alpha.
enum class PixelFormat { Rgba8, Rgb8, Alpha8 };
BOOST_DESCRIBE_ENUM(PixelFormat, Rgba8, Rgb8, Alpha8)

enum class Mips { None, All };

constexpr Rect wholeTexture = {0, 0, 1, 1};

// Pixels that can be drawn with: a `PixelTexture` or a `RenderTexture`. Row 0 is at the bottom, and so is
// v = 0.
class Texture : public Asset {
public:
    Vector2Int Size() const { return size; }
    PixelFormat Format() const { return format; }
    bool HasMips() const { return mips == Mips::All; }

    Filter GetFilter() const { return filter; }
    void SetFilter(Filter newFilter);
    Wrap GetWrap() const { return wrap; }
    void SetWrap(Wrap newWrap);

    // Another number whenever it would look different; no two textures share one.
    uint64_t Edition() const { return edition; }

    // The last edition that was new everywhere, and what only changed in places since then; mostly nothing.
    uint64_t WholeEdition() const { return wholeEdition; }
    const Mosaic& ChangesSince() const { return changes; }

    // Where it hides all that lies behind, by shares of its size from its lower left corner.
    Rect OpaquePart() const;

    // Outside of it nothing shows.
    Rect PaintedPart() const { return wrap == Wrap::Clamp ? paintedPart : wholeTexture; }

    // False once its pixels were given back; it then counts as not set wherever it is drawn with.
    virtual bool HasPixels() const = 0;

    // Makes it ready to be drawn with; for those who speak to the graphics card themselves.
    void Bind(int unit, std::optional<Wrap> wrapInstead = {}) const;

protected:
    Texture(Vector2Int size, PixelFormat format, Mips mips);

    // Its present pixels on the graphics card.
    virtual const GpuObject& OnCard() const = 0;
    GpuObject MakeOnCard() const { return MakeOnCard(size); }
    GpuObject MakeOnCard(Vector2Int sizeThere) const;

    void HasChanged();
    void HasChanged(std::span<const Rect> places);  // boxes of its pixels

    // What the format keeps of a pixel.
    Colour32 AsKept(Colour32 pixel) const;

    Vector2Int size;
    PixelFormat format;
    Mips mips;
    Rect opaquePart;
    Rect paintedPart = wholeTexture;

private:
    Filter filter = Filter::Bilinear;
    Wrap wrap = Wrap::Clamp;
    uint64_t edition = 0;
    uint64_t wholeEdition = 0;
    Mosaic changes;

    BOOST_DESCRIBE_CLASS(Texture, (Asset), (), (), ())
};

}  // namespace platform

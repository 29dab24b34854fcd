#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "platform/assets/Assets.h"
#include "platform/base/Colour.h"
#include "platform/base/Vectors.h"
#include "platform/graphics/GpuObject.h"

namespace platform {

enum class Filter { Point, Bilinear };
BOOST_DESCRIBE_ENUM(Filter, Point, Bilinear)

enum class Wrap { Clamp, Repeat, Mirror };
BOOST_DESCRIBE_ENUM(Wrap, Clamp, Repeat, Mirror)

// What a texture keeps of its pixels: Rgb8 reads as opaque, Alpha8 as white with its alpha.
enum class PixelFormat { Rgba8, Rgb8, Alpha8 };
BOOST_DESCRIBE_ENUM(PixelFormat, Rgba8, Rgb8, Alpha8)

enum class Mips { None, All };

// Pixels that can be drawn with: a `PixelTexture` or a `RenderTexture`. Row 0 is at the bottom, and so is
// v = 0.
class Texture : public Asset {
public:
    Vector2Int Size() const { return size; }
    PixelFormat Format() const { return format; }
    bool HasMips() const { return mips == Mips::All; }

    Filter GetFilter() const { return filter; }
    void SetFilter(Filter newFilter) { filter = newFilter; }
    Wrap GetWrap() const { return wrap; }
    void SetWrap(Wrap newWrap) { wrap = newWrap; }

    // False once its pixels were given back; it then counts as not set wherever it is drawn with.
    virtual bool HasPixels() const = 0;

    // Makes it ready to be drawn with; for those who speak to the graphics card themselves.
    void Bind(int unit) const;

protected:
    Texture(Vector2Int size, PixelFormat format, Mips mips);

    // Its present pixels on the graphics card.
    virtual const GpuObject& OnCard() const = 0;

    Vector2Int size;
    PixelFormat format;
    Mips mips;

private:
    Filter filter = Filter::Bilinear;
    Wrap wrap = Wrap::Clamp;

    BOOST_DESCRIBE_CLASS(Texture, (Asset), (), (), ())
};

// A texture whose pixels are written by the program, or were loaded. What was written shows after `Upload`.
class PixelTexture : public Texture {
public:
    explicit PixelTexture(Vector2Int size, PixelFormat format = PixelFormat::Rgba8, Mips mips = Mips::None);

    // From and to the bytes of a PNG file. Throws a `FormatError`.
    static std::shared_ptr<PixelTexture> FromPng(std::string_view png);
    std::string ToPng() const;

    // Stands in for art that does not load: a bright checker that nobody overlooks.
    static std::shared_ptr<PixelTexture> Checker();

    bool HasPixels() const override { return true; }

    // Whether the program can read the pixels. Without them the texture takes half the memory.
    bool IsReadable() const { return !pixels.empty(); }
    void MakeUnreadable();

    // Pixel (x, y) is number x + y * width. Throws a `StateError` when they cannot be read.
    std::span<const Colour32> Pixels() const;
    Colour32 PixelAt(int x, int y) const;  // as the format keeps it

    // Between the four nearest pixels; (0, 0) is the lower left corner of the texture, (1, 1) the upper
    // right.
    Colour Sample(Vector2 uv) const;

    // Rows to be written now, all of them unless told otherwise. Ask again after each `Upload`.
    std::span<Colour32> Edit() { return Edit(0, size.y); }
    std::span<Colour32> Edit(int firstRow, int rowCount);
    void SetPixels(std::span<const Colour32> colours);
    void SetPixel(int x, int y, Colour32 colour) { Edit(y, 1)[size_t(x)] = colour; }
    void Fill(Colour32 colour);

    // Hands over what was written. It goes up when the texture is next drawn with, however many uploads came
    // before.
    void Upload();

protected:
    const GpuObject& OnCard() const override;

private:
    // Some rows, from the first to before the last.
    struct Rows {
        int first = 0;
        int last = 0;
        bool IsEmpty() const { return first >= last; }
        Rows With(Rows others) const;
    };

    std::vector<Colour32> pixels;
    Rows written;  // and not handed over

    // Handed over, and not on the graphics card yet.
    mutable Rows waiting;
    mutable std::vector<Colour32> waitingPixels;
    mutable GpuObject card;

    BOOST_DESCRIBE_CLASS(PixelTexture, (Texture), (), (), ())
};

}  // namespace platform

#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "platform/graphics/Texture.h"

namespace platform {

// A texture whose pixels are written by the program, or were loaded. What was written shows after `Upload`.
// Pixel (x, y) is number x + y * width; pixels are RGBA in every format, and transparent at first.
class PixelTexture : public Texture {
public:
    explicit PixelTexture(Vector2Int size, PixelFormat format = PixelFormat::Rgba8, Mips mips = Mips::None);

    // Uploaded already. Throws an `ArgumentError` when the number of pixels does not fit the size.
    PixelTexture(Vector2Int size, std::vector<Colour32> pixels, Mips mips = Mips::None);

    // From the result of `Pack`. Nobody can read the pixels: they stay packed, and the graphics card has them
    // as long as the texture is drawn with now and then.
    PixelTexture(Vector2Int size, std::string packed);

    // Stands in for art that does not load: a bright checker that nobody overlooks.
    static std::shared_ptr<PixelTexture> Checker();

    // Whether the program can read the pixels. Without them the texture takes half the memory.
    bool IsReadable() const { return !pixels.empty(); }
    void MakeUnreadable();  // uploads first
    bool HasPixels() const override { return IsReadable() || !packed.empty() || !waiting.IsEmpty() || card; }

    // The pixels as they were written, and one of them as the format keeps it.
    std::span<const Colour32> Pixels() const;
    Colour32 PixelAt(int x, int y) const { return AsKept(Pixels()[size_t(x) + size_t(y) * size.x]); }

    // The colour between the four nearest pixels, whatever the filter. (0, 0) is the lower left corner of the
    // texture, (1, 1) the upper right one.
    Colour Sample(Vector2 uv) const;

    // The pixels of some rows, to be written before the next `Upload`.
    std::span<Colour32> Edit() { return Edit(0, size.y); }
    std::span<Colour32> Edit(int firstRow, int rowCount);
    void SetPixels(std::span<const Colour32> colours);
    void SetPixel(int x, int y, Colour32 colour) { Edit(y, 1)[size_t(x)] = colour; }
    void Fill(Colour32 colour) { std::ranges::fill(Edit(), colour); }

    // For whoever knows them; forgotten when other pixels are handed over.
    void SetOpaquePart(const Rect& shares) { opaquePart = shares; }
    void SetPaintedPart(const Rect& shares) { paintedPart = shares; }

    // Where the screen cannot show all pixels of a packed texture, the graphics card gets a smaller picture.
    void SetSizeOnCard(Vector2Int smaller);

    // Hands over what was written. It goes up when the texture is next drawn with, in one go however many
    // uploads there were.
    void Upload();

    // The same for whoever knows the boxes of pixels that he wrote: elsewhere nothing needs painting again.
    void Upload(std::span<const Rect> places);

    // Another place is shown. A packed texture that was not drawn with for long leaves the graphics card, and
    // says so.
    bool LeaveOnceUnseen() const;

protected:
    const GpuObject& OnCard() const override;

private:
    void CheckSize(size_t pixelCount) const;

    // From the first to before the last.
    struct Rows {
        int first = 0;
        int last = 0;

        bool IsEmpty() const { return first >= last; }
        Rows With(Rows others) const;
    };

    void HandOver();
    GpuObject UnpackOnCard() const;

    // Where a row begins in a list of pixels.
    ptrdiff_t Start(int row) const { return ptrdiff_t(row) * size.x; }

    std::vector<Colour32> pixels;
    std::string packed;     // all pixels, where nobody can read them
    Vector2Int sizeOnCard;  // of these
    Rows written;           // and not handed over

    // Handed over, and not on the graphics card yet. Their pixels are kept apart only once others are written
    // or nobody can read them.
    mutable Rows waiting;
    mutable std::vector<Colour32> waitingPixels;
    mutable GpuObject card;
    mutable int unseen = 0;  // places that were shown since it was drawn with

    BOOST_DESCRIBE_CLASS(PixelTexture, (Texture), (), (), ())
};

}  // namespace platform

/*
 * Edits collect in main memory as a range of written rows, and an upload only moves that range to
 * the waiting rows; OpenGL gets them when the texture is next drawn with, in `OnCard`. If waiting
 * rows are edited again first, a copy keeps them as they were handed over. Packed pictures skip
 * these steps: they are unpacked when drawn with, and dropped from the card after going unseen for
 * a while. Since drawing is const, the waiting state and the card are mutable.
 */
#include "platform/graphics/PixelTexture.h"

#include <algorithm>
#include <cmath>

#include <GLES3/gl3.h>
#include <fmt/format.h>

#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/base/Maths.h"
#include "platform/description/Register.h"
#include "platform/graphics/Graphics.h"
#include "platform/graphics/Shrink.h"
#include "platform/loading/Packing.h"
#include "platform/runtime/Runtime.h"

PLATFORM_REGISTER(platform::PixelTexture)

namespace platform {

PixelTexture::PixelTexture(Vector2Int size, PixelFormat format, Mips mips)
    : Texture(size, format, mips), pixels(size_t(size.x) * size.y, Colour32{0, 0, 0, 0}) {}

PixelTexture::PixelTexture(Vector2Int size, std::vector<Colour32> given, Mips mips)
    : Texture(size, PixelFormat::Rgba8, mips), pixels(std::move(given)) {
    // Counts the member, as `given` is already moved from.
    CheckSize(pixels.size());
}

// `pixels` stays empty, which is what makes the texture unreadable. Only the unpacked size is
// checked here; broken data shows up at the first drawing.
PixelTexture::PixelTexture(Vector2Int size, std::string packedPixels)
    : Texture(size, PixelFormat::Rgba8, Mips::None), packed(std::move(packedPixels)), sizeOnCard(size) {
    CheckSize(UnpackedSize(packed) / sizeof(Colour32));
}

void PixelTexture::CheckSize(size_t pixelCount) const {
    if (pixelCount != size_t(size.x) * size.y)
        throw ArgumentError(fmt::format("{} pixels do not fill {} by {}.", pixelCount, size.x, size.y));
}

static std::vector<Colour32> Checkered(Vector2Int size) {
    constexpr int square = 8;
    std::vector<Colour32> colours(size_t(size.x) * size.y);
    // Column and row are each divided by 8, and an odd sum gives magenta. With a width of 64,
    // pixel 8 has 1 + 0 and is magenta; pixel 520 is column 8 of row 8, has 1 + 1 and is yellow.
    for (int i = 0; i < int(colours.size()); ++i)
        colours[size_t(i)] =
            (i % size.x / square + i / size.x / square) % 2 ? Colour32{255, 0, 255} : Colour32{255, 255, 0};
    return colours;
}

std::shared_ptr<PixelTexture> PixelTexture::Checker() {
    constexpr Vector2Int size(64, 64);
    const auto checker = std::make_shared<PixelTexture>(size, Checkered(size));
    checker->SetName("Missing");
    checker->SetFilter(Filter::Point);
    return checker;
}

// One range covers both, with any gap between them: rows 0 to 1 and 6 to 7 become 0 to 7. Empty
// ranges are left out, or the default {0, 0} would pull the start down to row 0.
PixelTexture::Rows PixelTexture::Rows::With(Rows others) const {
    if (IsEmpty()) return others;
    if (others.IsEmpty()) return *this;
    return {std::min(first, others.first), std::max(last, others.last)};
}

// Bare braces would keep the memory.
static void GiveBack(std::vector<Colour32>& pixels) { pixels = std::vector<Colour32>(); }

void PixelTexture::MakeUnreadable() {
    if (!IsReadable()) return;
    Upload();
    // If the card lacks anything, the whole list moves to the waiting pixels instead of being
    // copied. It begins at row 0, so all rows have to wait with it.
    if (!card || !waiting.IsEmpty()) {
        waitingPixels = std::move(pixels);
        waiting = {0, size.y};
    }
    GiveBack(pixels);
}

std::span<const Colour32> PixelTexture::Pixels() const {
    if (!IsReadable()) throw StateError(fmt::format("The pixels of '{}' cannot be read.", Name()));
    return pixels;
}

Colour PixelTexture::Sample(Vector2 uv) const {
    const auto wrapped = [this](int place, int length) {
        if (GetWrap() == Wrap::Clamp) return std::clamp(place, 0, length - 1);
        const int period = GetWrap() == Wrap::Mirror ? 2 * length : length;
        // The second remainder brings negative places into the period. Mirrored with length 4 the
        // period is 8: place 5 becomes 2, and place -1 becomes 7, then 0.
        const int inside = (place % period + period) % period;
        return inside < length ? inside : period - 1 - inside;
    };
    // Pixel centres lie at halves. With a width of 4, u = 0.5 gives x = 1.5, an even mix of pixels
    // 1 and 2. Near the left edge x is negative, so it takes `floor`; a plain cast would round
    // towards 0.
    const float x = uv.x * size.x - 0.5f, y = uv.y * size.y - 0.5f;
    const int left = int(std::floor(x)), bottom = int(std::floor(y));
    const auto at = [&](int right, int up) {
        return Colour(PixelAt(wrapped(left + right, size.x), wrapped(bottom + up, size.y)));
    };
    const float across = x - left;
    return Lerp(Lerp(at(0, 0), at(1, 0), across), Lerp(at(0, 1), at(1, 1), across), y - bottom);
}

std::span<Colour32> PixelTexture::Edit(int firstRow, int rowCount) {
    if (firstRow < 0 || rowCount < 0 || firstRow + rowCount > size.y)
        throw ArgumentError(
            fmt::format("'{}' has no rows {} to {}.", Name(), firstRow, firstRow + rowCount - 1));
    // Called only to throw when the pixels cannot be read.
    static_cast<void>(Pixels());
    // What waits for the graphics card goes there as it was handed over.
    if (rowCount > 0 && !waiting.IsEmpty() && waitingPixels.empty())
        waitingPixels.assign(pixels.begin() + Start(waiting.first), pixels.begin() + Start(waiting.last));
    written = written.With({firstRow, firstRow + rowCount});
    return std::span(pixels).subspan(size_t(Start(firstRow)), size_t(Start(rowCount)));
}

void PixelTexture::SetPixels(std::span<const Colour32> colours) {
    const std::span<Colour32> all = Edit();
    CheckSize(colours.size());
    std::ranges::copy(colours, all.begin());
}

void PixelTexture::Upload() {
    if (written.IsEmpty()) return;
    HasChanged();
    HandOver();
}

void PixelTexture::Upload(std::span<const Rect> places) {
    written = {};
    // The boxes replace what `Edit` noted, so they must cover all that was written, in whole
    // pixels. Rows are sent at full width, whatever the width of a box.
    for (const Rect& place : places) written = written.With({int(place.y), int(place.Max().y)});
    if (written.IsEmpty()) return;
    HasChanged(places);
    HandOver();
}

void PixelTexture::HandOver() {
    // What was known of the old pixels no longer holds, so nothing counts as opaque and everything
    // as painted.
    opaquePart = {};
    paintedPart = wholeTexture;
    waiting = waiting.With(written);
    // The older copy is outdated now: joined rows are read from `pixels` again, until the next
    // edit.
    GiveBack(waitingPixels);
    written = {};
}

// From a part of a texture so much towards its middle, but for what ends with the texture.
static Rect Inside(const Rect& part, Vector2 edge) {
    // A positive edge shrinks the part and a negative one grows it; sides on the border of the
    // texture stay. With 0.1, 0.25 … 1 becomes 0.35 … 1, and 0.4 … 0.45 collapses to nothing
    // instead of turning inside out.
    const auto side = [](float from, float to, float edge) {
        from = from > 0 ? std::max(0.0f, from + edge) : 0;
        to = to < 1 ? std::min(1.0f, to - edge) : 1;
        return std::pair(from, std::max(from, to));
    };
    const auto [left, right] = side(part.x, part.Max().x, edge.x);
    const auto [bottom, top] = side(part.y, part.Max().y, edge.y);
    return Rect::Between({left, bottom}, {right, top});
}

void PixelTexture::SetSizeOnCard(Vector2Int smaller) {
    if (packed.empty() || smaller == size) return;
    sizeOnCard = smaller;
    // The larger pixels mix what is beside an edge.
    constexpr float mixed = 1.5f;
    const Vector2 edge(mixed / float(smaller.x), mixed / float(smaller.y));
    // Opaque pixels near an edge may mix with clear ones, so this part shrinks, while paint
    // spreads outwards and the painted part grows. At a width of 100 the edge is 0.015.
    opaquePart = Inside(opaquePart, edge);
    paintedPart = Inside(paintedPart, -edge);
}

GpuObject PixelTexture::UnpackOnCard() const {
    std::vector<Colour32> all(size_t(size.x) * size.y);
    try {
        Unpack(packed, std::as_writable_bytes(std::span(all)));
    } catch (const FormatError& error) {
        Log::Error(fmt::format("The picture '{}' cannot be shown: {}", Key(), error.what()));
        // As large as the unpacked picture, because shrinking still expects the full size.
        all = Checkered(size);
    }
    if (sizeOnCard != size) all = Shrink(all, size, sizeOnCard);
    // Has to leave the new texture bound, as the upload below goes to whichever is bound.
    GpuObject made = MakeOnCard(sizeOnCard);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, sizeOnCard.x, sizeOnCard.y, GL_RGBA, GL_UNSIGNED_BYTE,
                    all.data());
    return made;
}

bool PixelTexture::LeaveOnceUnseen() const {
    constexpr int longest = 2;  // places: after an activity, the menu has its pictures still
    // Two places without drawing are borne, and the third drops the card; `OnCard` sets the count
    // back to 0.
    if (++unseen <= longest) return false;
    card = {};
    return true;
}

const GpuObject& PixelTexture::OnCard() const {
    unseen = 0;
    if (!card && !packed.empty()) {
        card = UnpackOnCard();
        The<Graphics>().KeepWhileSeen(*this);
    } else if (!card) {
        card = MakeOnCard();
        if (!written.IsEmpty()) {
            std::vector<Colour32> all = pixels;
            // Rows written but not handed over must not show yet, so they go up transparent,
            // except where an older state waits. If rows 0 to 3 wait and 2 to 5 were edited since,
            // 0 to 3 come from the copy and 4 to 5 are blank.
            std::fill(all.begin() + Start(written.first), all.begin() + Start(written.last),
                      Colour32{0, 0, 0, 0});
            std::ranges::copy(waitingPixels, all.begin() + Start(waiting.first));
            waitingPixels = std::move(all);
        }
        // A new texture on the card has no contents, so every row has to go up.
        waiting = {0, size.y};
    }
    if (waiting.IsEmpty()) return card;
    // The copy begins with the first waiting row, but `pixels` with row 0, hence the offset for
    // one only.
    const Colour32* const rows = waitingPixels.empty() ? &pixels[Start(waiting.first)] : waitingPixels.data();
    glBindTexture(GL_TEXTURE_2D, card.Name());
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, waiting.first, size.x, waiting.last - waiting.first, GL_RGBA,
                    GL_UNSIGNED_BYTE, rows);
    // Smaller levels derive from the full picture, so even one changed row makes them stale.
    if (HasMips()) glGenerateMipmap(GL_TEXTURE_2D);
    waiting = {};
    GiveBack(waitingPixels);
    return card;
}

}  // namespace platform

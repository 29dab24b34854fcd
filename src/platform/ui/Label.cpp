/*
 * Turns a text into textured letters and tells how large it would like to be. Measuring, drawing
 * and link lookup all go through Set, which keeps a few laid out blocks and finds them by their
 * whole plan, so a changed text or size just misses. Blocks count in pixels and rectangles in
 * units: the scale is multiplied in on the way to a block and divided out on the way back.
 */
#include "platform/ui/Label.h"

#include <algorithm>
#include <cmath>

#include "platform/description/Register.h"
#include "platform/graphics/PixelTexture.h"
#include "platform/runtime/Runtime.h"
#include "platform/ui/Canvas.h"

PLATFORM_REGISTER(platform::Label)

namespace platform {

void Label::SetText(std::string newText) {
    if (newText == text) return;
    text = std::move(newText);
    The<Layout>().Outdate();
}

void Label::SetSize(float units) {
    if (units == size) return;
    size = units;
    The<Layout>().Outdate();
}

float Label::CanvasScale() const {
    const Ref<Canvas> canvas = Rectangle().FindCanvas();
    return canvas ? canvas->ScaleFactor() : 1;
}

// It is set for one width to be drawn, and for others to be measured.
const TextBlock& Label::Set(float scale, float width) const {
    constexpr size_t mostBlocks = 3;
    // At scale 1.5 a size of 32 becomes 48 pixels. The 0.01 keeps a width of 99.999 at 100 instead
    // of 99; a width of 0 means no wrapping.
    TextBlock::Plan plan = {.text = text,
                            .size = std::max(1, int(std::round(size * scale))),
                            .width = std::floor(width * scale + 0.01f),
                            .alignment = ShareBefore(alignment).x,
                            .isBold = bold,
                            .isRich = rich};
    const auto found = std::ranges::find(blocks, plan, &TextBlock::GetPlan);
    if (found != blocks.end()) return *found;
    // The block made first goes first. A reference from an earlier call may dangle after a miss,
    // so use it before calling Set again.
    if (blocks.size() == mostBlocks) blocks.erase(blocks.begin());
    return blocks.emplace_back(std::move(plan));
}

float Label::WishedWidth() const {
    const float scale = CanvasScale();
    // Rounded up so that the text still fits the width it asked for: 100.2 pixels at scale 2 give
    // 50.5 units, which Set turns into 101.
    return std::ceil(Set(scale, 0).Size().x) / scale;
}

float Label::WishedHeight() const {
    const float scale = CanvasScale();
    return Set(scale, wraps ? Rectangle().Size().x : 0).Size().y / scale;
}

// Its upper left corner, from the pivot.
Vector2 Label::CornerOf(const TextBlock& block, float scale) const {
    const Rect room = Rectangle().LocalRect();
    const float width = block.GetPlan().width > 0 ? room.width : block.Size().x / scale;
    const float height = block.Size().y / scale;
    const Vector2 share = ShareBefore(alignment);
    // The block's upper edge, as y goes up: in a room from -50 to 50, a height of 20 ends at 50
    // with share 1 and at -30 with share 0.
    return {room.x + (room.width - width) * share.x, room.y + height + (room.height - height) * share.y};
}

void Label::Draw(Brush& brush, const Colour& shown) const {
    const float scale = brush.Scale();
    const TextBlock& block = Set(scale, wraps ? Rectangle().Size().x : 0);
    const Vector2 corner = brush.Snap(CornerOf(block, scale));
    for (const TextBlock::Letter& letter : block.Letters()) {
        const Vector2 place = corner + letter.place.Min() / scale, extent = letter.place.Size() / scale;
        const Colour colour = letter.colour ? letter.colour->WithAlpha(letter.colour->a * shown.a) : shown;
        brush.Paint({place.x, place.y, extent.x, extent.y}, letter.uv, colour, letter.sheet.get());
    }
}

std::optional<std::string> Label::LinkAt(Vector2 screen) const {
    const std::optional<Vector2> place = Rectangle().ScreenToLocal(screen);
    if (!place) return std::nullopt;
    const float scale = CanvasScale();
    const TextBlock& block = Set(scale, wraps ? Rectangle().Size().x : 0);
    return block.LinkAt((*place - CornerOf(block, scale)) * scale);
}

}  // namespace platform

/*
 * Draws a sprite as three by three cells, so that its borders keep their size while the rest
 * stretches. Shown picks the area inside the rectangle, and StretchOver cuts both that area and
 * the sprite's part of the texture at the borders. Draw paints the cells from these cuts, and
 * IsHitAt uses the same cuts backwards, from a place to the pixel whose alpha it tests.
 */
#include "platform/ui/Image.h"

#include <algorithm>
#include <array>

#include <fmt/format.h>

#include "platform/base/Log.h"
#include "platform/base/Maths.h"
#include "platform/description/Register.h"
#include "platform/graphics/PixelTexture.h"
#include "platform/runtime/Runtime.h"

PLATFORM_REGISTER(platform::Image)

namespace platform {

constexpr float usualPixelsPerUnit = 100;  // of a sprite that shows at one unit for a pixel

void Image::SetSprite(std::shared_ptr<Sprite> newSprite) {
    if (newSprite == sprite) return;
    const Vector2 before = NaturalSize();
    sprite = std::move(newSprite);
    // The wished width and height come from the natural size, so the layout is stale only when
    // that changes.
    if (!(NaturalSize() == before)) The<Layout>().Outdate();
    CheckPixels();
}

void Image::SetSmallestHitAlpha(float alpha) {
    smallestHitAlpha = alpha;
    CheckPixels();
}

void Image::OnDataLoaded() {
    Graphic::OnDataLoaded();
    CheckPixels();
}

void Image::CheckPixels() const {
    if (smallestHitAlpha <= 0 || !sprite) return;
    const auto* const texture = dynamic_cast<const PixelTexture*>(sprite->GetTexture().get());
    if (texture && !texture->IsReadable())
        Log::Error(fmt::format(
            "'{}' cannot test the alpha of '{}': its folder.json does not say that it is \"readable\".",
            NameOf(this), sprite->Name()));
}

Vector2 Image::NaturalSize() const {
    // A sprite 64 pixels wide with 200 pixels per unit is 32 units wide here.
    return sprite ? sprite->Rectangle().Size() * (usualPixelsPerUnit / sprite->PixelsPerUnit()) : Vector2();
}

Rect Image::Shown() const {
    const Rect room = Rectangle().LocalRect();
    if (!keepsShape || !sprite) return room;
    const Vector2 natural = NaturalSize();
    // The smaller ratio makes both sides fit: 200 by 100 in a room of 100 by 100 is halved to 100
    // by 50, and then centred.
    const Vector2 size = natural * std::min(room.width / natural.x, room.height / natural.y);
    return Rect::Between(room.Centre() - size / 2, room.Centre() + size / 2);
}

// Where the borders part a length: at its ends, and at the ends of what stretches. Borders that do not fit
// shrink together.
static std::array<float, 4> Cuts(float start, float length, float before, float behind) {
    // Borders of 30 and 30 in a length of 40 shrink by two thirds to 20 each, so the inner cuts
    // meet and the middle is empty.
    const float shrink = before + behind > length ? length / (before + behind) : 1;
    return {start, start + before * shrink, start + length - behind * shrink, start + length};
}

Image::Stretch Image::StretchOver(const Rect& place) const {
    const Rect part = sprite->Rectangle();
    const Vector4 border = sprite->Border();  // left, bottom, right, top
    const float unit = usualPixelsPerUnit / sprite->PixelsPerUnit();
    // x and y are in units, with the borders scaled to match; u and v stay in pixels of the
    // texture.
    return {.x = Cuts(place.x, place.width, border.x * unit, border.z * unit),
            .y = Cuts(place.y, place.height, border.y * unit, border.w * unit),
            .u = Cuts(part.x, part.width, border.x, border.z),
            .v = Cuts(part.y, part.height, border.y, border.w)};
}

// From a place to the pixel that shows there.
static float Back(float place, const std::array<float, 4>& places, const std::array<float, 4>& pixels) {
    // Stops at the last of the three sections. Going on at equality also steps over an empty
    // section, which would give Remap a range of no length.
    size_t i = 0;
    while (i < 2 && place >= places[i + 1]) ++i;
    return Remap(place, places[i], places[i + 1], pixels[i], pixels[i + 1]);
}

void Image::Draw(Brush& brush, const Colour& shown) const {
    const Rect place = Shown();
    if (!sprite) return brush.Paint(place, {0, 0, 1, 1}, shown, nullptr);
    const Texture* const texture = sprite->GetTexture().get();
    const float width = float(texture->Size().x), height = float(texture->Size().y);
    const auto [x, y, u, v] = StretchOver(place);
    for (size_t row = 0; row < 3; ++row)
        for (size_t column = 0; column < 3; ++column) {
            const Rect cell = Rect::Between({x[column], y[row]}, {x[column + 1], y[row + 1]});
            // A sprite without borders has only its middle cell left.
            if (cell.width <= 0 || cell.height <= 0) continue;
            const Vector2 from(u[column] / width, v[row] / height),
                to(u[column + 1] / width, v[row + 1] / height);
            brush.Paint(cell, Rect::Between(from, to), shown, texture);
        }
}

bool Image::IsHitAt(Vector2 place) const {
    if (smallestHitAlpha <= 0 || !sprite) return true;
    const auto* const texture = dynamic_cast<const PixelTexture*>(sprite->GetTexture().get());
    // Without readable pixels the whole rectangle takes touches, as if no alpha were asked for.
    if (!texture || !texture->IsReadable()) return true;
    const Rect shown = Shown();
    // What keepsShape leaves free beside the sprite is no hit while alpha is tested.
    if (!shown.Contains(place)) return false;
    const Stretch stretch = StretchOver(shown);
    // The end of the sprite's part can be one past the last pixel: 64 in a texture 64 wide becomes
    // 63.
    const int x = std::min(int(Back(place.x, stretch.x, stretch.u)), texture->Size().x - 1);
    const int y = std::min(int(Back(place.y, stretch.y, stretch.v)), texture->Size().y - 1);
    // For a smallest alpha of 0.5, a stored 128 is a hit and 127 is not.
    return float(texture->PixelAt(x, y).a) / 255 >= smallestHitAlpha;
}

}  // namespace platform

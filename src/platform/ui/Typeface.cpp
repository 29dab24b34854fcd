/*
 * Opens fonts with SDL_ttf and draws each letter when it is first asked for. Typeface::Get keeps
 * the glyphs; for a new one Draw finds the inked part, takes room for it from Typefaces and copies
 * its alpha there. The sheets are shared by all sizes and styles, and what is written waits for
 * Upload. A glyph holds on to its sheet, so a full sheet lives on after another has taken its
 * place.
 */
#include "platform/ui/Typeface.h"

#include <algorithm>
#include <span>

#include <SDL_ttf.h>

#include "platform/base/Errors.h"
#include "platform/graphics/PixelTexture.h"
#include "platform/runtime/Runtime.h"

namespace platform {

constexpr int sheetSize = 1024;  // pixels
constexpr int gap = 1;           // pixels between letters

// From the package fonts-sil-andika.
static const char* FileOf(const Typefaces::Style& style) {
    constexpr const char* files[] = {"/usr/share/fonts/truetype/andika/Andika-Regular.ttf",
                                     "/usr/share/fonts/truetype/andika/Andika-Bold.ttf",
                                     "/usr/share/fonts/truetype/andika/Andika-Italic.ttf",
                                     "/usr/share/fonts/truetype/andika/Andika-BoldItalic.ttf"};
    // Bold counts 1 and italic 2, so bold italic is file 3; the order of the list must fit this.
    return files[size_t(style.isBold) + 2 * size_t(style.isItalic)];
}

Typeface::Typeface(const char* file, int pixels) : font(TTF_OpenFont(file, pixels)) {
    if (!font) throw Error(std::string("The typeface cannot be opened: ") + TTF_GetError());
    TTF_SetFontHinting(font, TTF_HINTING_LIGHT);
}

Typeface::~Typeface() { TTF_CloseFont(font); }

float Typeface::Ascent() const { return float(TTF_FontAscent(font)); }
float Typeface::LineHeight() const { return float(TTF_FontLineSkip(font)); }

float Typeface::Kerning(char32_t before, char32_t letter) const {
    return float(TTF_GetFontKerningSizeGlyphs32(font, before, letter));
}

const Glyph& Typeface::Get(char32_t letter) {
    const auto found = glyphs.find(letter);
    // Letters without pixels are kept too, so they are not tried again. References stay good, as
    // an unordered_map does not move its elements when it grows.
    return found != glyphs.end() ? found->second : glyphs.emplace(letter, Draw(letter)).first->second;
}

// The pixels of a drawn letter that hold something, from its upper left corner.
static SDL_Rect Inked(const SDL_Surface& drawn) {
    // The bounds start inside out, so a letter without ink ends with a size of 0. Right and bottom
    // lie one past the ink: columns 3 to 7 give 3 and 8, a width of 5.
    int left = drawn.w, right = 0, top = drawn.h, bottom = 0;
    for (int y = 0; y < drawn.h; ++y) {
        const auto* const row =
            reinterpret_cast<const uint32_t*>(static_cast<const char*>(drawn.pixels) + y * drawn.pitch);
        for (int x = 0; x < drawn.w; ++x) {
            if (row[x] >> 24 == 0) continue;
            left = std::min(left, x);
            right = std::max(right, x + 1);
            top = std::min(top, y);
            bottom = y + 1;
        }
    }
    return {left, top, std::max(0, right - left), std::max(0, bottom - top)};
}

Glyph Typeface::Draw(char32_t letter) const {
    Glyph glyph;
    int left = 0, advance = 0;
    TTF_GlyphMetrics32(font, letter, &left, nullptr, nullptr, nullptr, &advance);
    glyph.advance = float(advance);
    const std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> drawn(
        TTF_RenderGlyph32_Blended(font, letter, {255, 255, 255, 255}), &SDL_FreeSurface);
    // Without a picture or ink the glyph still has its advance, but no sheet, and takes no room.
    if (!drawn) return glyph;
    const SDL_Rect ink = Inked(*drawn);
    if (ink.w == 0 || ink.h == 0) return glyph;

    const auto [sheet, corner] = The<Typefaces>().TakeRoom({ink.w, ink.h});
    const std::span<Colour32> rows = sheet->Edit(corner.y, ink.h);
    for (int y = 0; y < ink.h; ++y) {
        // With ink from row 4 and 10 rows high, the first row written is 13, the lowest.
        const int from = ink.y + ink.h - 1 - y;  // the sheet counts from below
        const auto* const row =
            reinterpret_cast<const uint32_t*>(static_cast<const char*>(drawn->pixels) + from * drawn->pitch);
        for (int x = 0; x < ink.w; ++x)
            rows[size_t(y * sheetSize + corner.x + x)] = {255, 255, 255, uint8_t(row[ink.x + x] >> 24)};
    }
    // With `left` at -3 the picture begins 3 pixels before the pen, so ink in its first column
    // gets the place -3.
    const int pen = std::max(0, -left);  // what reaches to the left of the pen has moved it
    glyph.sheet = sheet;
    // The picture's top lies the ascent above the line: with an ascent of 30, ink that ends at 34
    // reaches down to -4.
    glyph.place = {float(ink.x - pen), Ascent() - float(ink.y + ink.h), float(ink.w), float(ink.h)};
    glyph.uv = {float(corner.x) / sheetSize, float(corner.y) / sheetSize, float(ink.w) / sheetSize,
                float(ink.h) / sheetSize};
    return glyph;
}

Typefaces::Typefaces() {
    if (TTF_Init() != 0) throw Error(std::string("Texts cannot be drawn: ") + TTF_GetError());
}

Typefaces::~Typefaces() {
    // The faces close their fonts, which has to happen before SDL_ttf shuts down.
    all.clear();
    TTF_Quit();
}

Typeface& Typefaces::Get(const Style& style) {
    // The map holds pointers, so a face stays where it is while others are added.
    std::unique_ptr<Typeface>& face = all[style];
    if (!face) face = std::make_unique<Typeface>(FileOf(style), style.pixels);
    return *face;
}

std::pair<std::shared_ptr<PixelTexture>, Vector2Int> Typefaces::TakeRoom(Vector2Int size) {
    // A letter 30 wide at 1000 would need 1031 pixels, so it begins a new row above the highest
    // letter of this one.
    if (next.x + size.x + gap > sheetSize) {
        next = {0, next.y + rowHeight};
        rowHeight = 0;
    }
    if (!sheet || next.y + size.y + gap > sheetSize) {
        // The old sheet has to go up now, as Upload knows only the current one and its last
        // letters would be lost.
        Upload();
        sheet = std::make_shared<PixelTexture>(Vector2Int{sheetSize, sheetSize}, PixelFormat::Alpha8);
        sheet->Fill({255, 255, 255, 0});
        next = {};
        rowHeight = 0;
    }
    const Vector2Int corner = next;
    next.x += size.x + gap;
    rowHeight = std::max(rowHeight, size.y + gap);
    isWritten = true;
    return {sheet, corner};
}

void Typefaces::Upload() {
    // Only TakeRoom sets `isWritten`, after it has made sure of a sheet, so there is one here.
    if (isWritten) sheet->Upload();
    isWritten = false;
}

}  // namespace platform

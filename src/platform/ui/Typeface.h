#pragma once

#include <map>
#include <memory>
#include <tuple>
#include <unordered_map>

#include "platform/base/Vectors.h"

struct _TTF_Font;

namespace platform {

class PixelTexture;

// A letter as it stands on a sheet of letters. Pixels, y up.
struct Glyph {
    Rect place;  // from the pen on the line; empty for a space
    Rect uv;
    std::shared_ptr<PixelTexture> sheet;
    float advance = 0;  // to the next letter
};

// The letters of one size and style.
class Typeface {
public:
    Typeface(const char* file, int pixels);
    ~Typeface();
    Typeface(const Typeface&) = delete;

    const Glyph& Get(char32_t letter);
    float Kerning(char32_t before, char32_t letter) const;
    float Ascent() const;  // from the line to the upper edge of its room
    float LineHeight() const;

private:
    Glyph Draw(char32_t letter) const;

    _TTF_Font* font;
    std::unordered_map<char32_t, Glyph> glyphs;
};

// The one typeface of the app, Andika, drawn for children who learn to read: The<Typefaces>().
class Typefaces {
public:
    Typefaces();
    ~Typefaces();

    struct Style {
        int pixels = 32;
        bool isBold = false;
        bool isItalic = false;
        friend auto operator<=>(const Style&, const Style&) = default;
    };
    Typeface& Get(const Style& style);

    // Room for a letter on a sheet: which one, and its lower left pixel.
    std::pair<std::shared_ptr<PixelTexture>, Vector2Int> TakeRoom(Vector2Int size);

    // Letters drawn since the last time can be seen from now on.
    void Upload();

private:
    std::map<Style, std::unique_ptr<Typeface>> all;
    std::shared_ptr<PixelTexture> sheet;
    Vector2Int next;    // free room on the sheet begins here
    int rowHeight = 0;  // of the letters beside it
    bool isWritten = false;
};

}  // namespace platform

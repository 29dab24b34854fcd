/*
 * Sets a text once, in the constructor, into letters with fixed places. ReadPieces splits it into
 * pieces that each point to a look, EndOfLine gives them their pens and breaks the lines, and
 * SetLine makes the letters and link areas from them. Measuring already asks the shared Typefaces
 * for glyphs, which may draw new ones on a sheet, so an upload has to follow. Pieces and looks
 * serve only this work and are dropped at its end.
 */
#include "platform/ui/TextBlock.h"

#include <algorithm>

#include "platform/runtime/Runtime.h"

namespace platform {

// Takes the first letter off a text in UTF-8.
static char32_t TakeLetter(std::string_view& text) {
    constexpr char32_t broken = 0xFFFD;
    const uint8_t first = uint8_t(text.front());
    // The leading bits tell the length: 0xE4 shifted by 4 is 14, so three bytes. A byte from the
    // middle of a letter fits no case and gives 0.
    const size_t length = first < 0x80       ? 1
                          : first >> 5 == 6  ? 2
                          : first >> 4 == 14 ? 3
                          : first >> 3 == 30 ? 4
                                             : 0;
    // Drops just one byte, so that reading goes on right behind it and always gets further. The
    // text must not be empty.
    if (length == 0 || length > text.size()) {
        text.remove_prefix(1);
        return broken;
    }
    // For 0xC3 0xA4 the mask 0x1F leaves 3, and 3 << 6 | 0x24 makes 0xE4.
    char32_t letter = length == 1 ? first : first & (0xFF >> (length + 1));
    for (size_t i = 1; i < length; ++i) letter = letter << 6 | (uint8_t(text[i]) & 0x3F);
    text.remove_prefix(length);
    return letter <= 0x10FFFF ? letter : broken;
}

TextBlock::TextBlock(Plan newPlan) : plan(std::move(newPlan)) {
    // The plain look comes first, so that `looks.back()` exists for the first tag and each piece
    // has a look to point to.
    looks.emplace_back();
    ReadPieces();
    const float lineHeight = FaceOf(looks[0]).LineHeight();
    std::vector<std::pair<size_t, size_t>> lines;
    for (size_t start = 0; start < pieces.size();) {
        const size_t end = EndOfLine(start);
        lines.emplace_back(start, end);
        start = end;
        // The space or line feed that ends a line belongs to none.
        if (start < pieces.size() && (pieces[start].letter == ' ' || pieces[start].letter == '\n')) ++start;
    }
    // The loop stops with the last piece, so the empty line behind a final line feed is added
    // here: "a\n" has two lines.
    if (!pieces.empty() && pieces.back().letter == '\n') lines.emplace_back(pieces.size(), pieces.size());
    // The widest line has to be known before SetLine, which aligns within it when the plan has no
    // width.
    for (const auto& [start, end] : lines)
        if (end > start) size.x = std::max(size.x, pieces[end - 1].x + pieces[end - 1].advance);
    size.y = lineHeight * float(lines.size());
    for (size_t i = 0; i < lines.size(); ++i)
        SetLine(lines[i].first, lines[i].second, -lineHeight * float(i));
    The<Typefaces>().Upload();
    pieces = {};
    looks = {};
}

Typeface& TextBlock::FaceOf(const Look& look) const {
    return The<Typefaces>().Get(
        {.pixels = plan.size, .isBold = plan.isBold || look.bold > 0, .isItalic = look.italic > 0});
}

void TextBlock::ReadPieces() {
    std::string_view rest = plan.text;
    while (!rest.empty()) {
        if (plan.isRich && rest.front() == '<') {
            const size_t end = rest.find('>');
            // What ReadTag refuses stays in the text: its '<' is then read as a letter like
            // others.
            if (end != rest.npos && ReadTag(rest.substr(1, end - 1))) {
                rest.remove_prefix(end + 1);
                continue;
            }
        }
        const char32_t letter = TakeLetter(rest);
        // Control characters other than the line feed are left out.
        if (letter >= ' ' || letter == '\n') pieces.push_back({.letter = letter, .look = looks.size() - 1});
    }
}

// False when it is no markup, but text.
bool TextBlock::ReadTag(std::string_view tag) {
    const bool isEnd = tag.starts_with('/');
    if (isEnd) tag.remove_prefix(1);
    const size_t equals = tag.find('=');
    const std::string_view name = tag.substr(0, equals);
    std::string_view value = equals == tag.npos ? std::string_view() : tag.substr(equals + 1);
    if (value.size() >= 2 && value.starts_with('"') && value.ends_with('"'))
        value = value.substr(1, value.size() - 2);

    Look look = looks.back();
    if (name == "b") {
        look.bold += isEnd ? -1 : 1;
    } else if (name == "i") {
        look.italic += isEnd ? -1 : 1;
    } else if (name == "link") {
        look.link = isEnd ? std::string_view() : value;
    } else if (name == "colour" && isEnd) {
        if (!look.colours.empty()) look.colours.pop_back();
    } else if (const std::optional<Colour> colour = Colour::Parse(value); name == "colour" && colour) {
        look.colours.push_back(*colour);
    } else {
        return false;
    }
    // Each tag that is understood adds a whole look, an end tag too. Earlier pieces keep their
    // index and so their look.
    looks.push_back(std::move(look));
    return true;
}

// Gives the letters of a line their places, and finds where it ends: at a line feed, behind the last word
// that fits, or in the middle of a word that is too long for any line.
size_t TextBlock::EndOfLine(size_t start) {
    float x = 0;
    size_t lastSpace = 0;
    for (size_t i = start; i < pieces.size(); ++i) {
        Piece& piece = pieces[i];
        if (piece.letter == '\n') return i;
        Typeface& face = FaceOf(looks[piece.look]);
        // Kerning is asked only within one look, as both letters have to come from the same face.
        if (i > start && pieces[i - 1].look == piece.look)
            x += face.Kerning(pieces[i - 1].letter, piece.letter);
        piece.x = x;
        piece.advance = face.Get(piece.letter).advance;
        x += piece.advance;
        if (piece.letter == ' ') {
            lastSpace = i;
        } else if (plan.width > 0 && x > plan.width && i > start) {
            // In "big house", too wide at a letter of "house", the line ends at the space, index
            // 3. Without a space behind its start it breaks before this letter, and `i > start`
            // leaves it at least one. Pieces measured past the break get new places with the next
            // line.
            return lastSpace > start ? lastSpace : i;
        }
    }
    return pieces.size();
}

void TextBlock::SetLine(size_t start, size_t end, float top) {
    if (start == end) return;
    const float room = plan.width > 0 ? plan.width : size.x;
    // A line of 60 in a room of 100 starts at 20 with an alignment of 0.5. Rounding keeps it on
    // whole pixels.
    const float left = std::round((room - pieces[end - 1].x - pieces[end - 1].advance) * plan.alignment);
    // The plain look gives the line for all letters, so that bold and italic ones stand level with
    // the rest.
    const float line = top - FaceOf(Look()).Ascent(), lineHeight = FaceOf(Look()).LineHeight();
    for (size_t i = start; i < end; ++i) {
        const Piece& piece = pieces[i];
        const Look& look = looks[piece.look];
        const float pen = left + piece.x;
        // Each letter gets an area of the full line height, before the check for a sheet, so that
        // spaces within a link answer too.
        if (!look.link.empty())
            links.push_back({{pen, top - lineHeight, piece.advance, lineHeight}, look.link});
        const Glyph& glyph = FaceOf(look).Get(piece.letter);
        if (!glyph.sheet) continue;
        const Rect place = {pen + glyph.place.x, line + glyph.place.y, glyph.place.width, glyph.place.height};
        const auto colour = look.colours.empty() ? std::nullopt : std::optional(look.colours.back());
        letters.push_back({.place = place, .uv = glyph.uv, .sheet = glyph.sheet, .colour = colour});
    }
}

std::optional<std::string> TextBlock::LinkAt(Vector2 place) const {
    for (const LinkArea& link : links)
        if (link.area.Contains(place)) return link.id;
    return std::nullopt;
}

}  // namespace platform

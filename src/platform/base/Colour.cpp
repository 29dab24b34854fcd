/*
 * Converts colours between hexadecimal text, bytes and floats, with text going through bytes both
 * ways.
 */
#include "platform/base/Colour.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include <fmt/format.h>

namespace platform {

std::optional<Colour> Colour::Parse(std::string_view text) {
    if ((text.size() != 7 && text.size() != 9) || text[0] != '#') return std::nullopt;
    uint32_t number = 0;
    const auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), number, 16);
    // from_chars stops at the first character that is no hex digit, so the end has to be checked,
    // too.
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    // Without alpha the colour is opaque: BFE8F5 becomes BFE8F5FF.
    if (text.size() == 7) number = number << 8 | 0xFF;
    return Colour(
        Colour32{uint8_t(number >> 24), uint8_t(number >> 16), uint8_t(number >> 8), uint8_t(number)});
}

std::string Colour::ToText() const {
    const Colour32 c = To32();
    std::string text = fmt::format("#{:02X}{:02X}{:02X}", c.r, c.g, c.b);
    if (c.a != 255) text += fmt::format("{:02X}", c.a);
    return text;
}

Colour32 Colour::To32() const {
    const auto byte = [](float channel) {
        // Rounds to the nearest byte: 0.5 gives 127.5 and so 128.
        return uint8_t(std::lround(std::clamp(channel, 0.0f, 1.0f) * 255));
    };
    return {byte(r), byte(g), byte(b), byte(a)};
}

}  // namespace platform

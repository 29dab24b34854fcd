/*
 * Makes GUIDs from given bytes or from a name, and converts them to and from text. Both makers end
 * in Marked, which overwrites six bits; Parse takes the digits as they are and does not look at
 * the version.
 */
#include "platform/base/Guid.h"

namespace platform {

// Marks the bytes as a GUID of the given version, as the standard asks.
static Guid Marked(std::array<uint8_t, 16> bytes, uint8_t version) {
    // The version takes the upper half of byte 6: 0x3a becomes 0x4a for version 4. The top two
    // bits of byte 8 become 10, so 0xff turns into 0xbf.
    bytes[6] = uint8_t((bytes[6] & 0x0F) | (version << 4));
    bytes[8] = uint8_t((bytes[8] & 0x3F) | 0x80);
    return Guid(bytes);
}

Guid Guid::FromChance(const std::array<uint8_t, 16>& bytes) { return Marked(bytes, 4); }

Guid Guid::FromName(std::string_view name) {
    std::array<uint8_t, 16> bytes;
    uint64_t hash = 0xcbf29ce484222325;  // FNV-1a, run on for the second half
    for (int half = 0; half < 2; ++half) {
        for (const char c : name) hash = (hash ^ uint8_t(c)) * 0x100000001b3;
        hash = (hash ^ (hash >> 32)) * 0xd6e8feb86659fd93;
        // Shifting puts the lowest byte first on any machine, so a name gives the same GUID
        // everywhere. A change to the constants or to this order would give names other GUIDs.
        for (int i = 0; i < 8; ++i) bytes[half * 8 + i] = uint8_t(hash >> (i * 8));
    }
    return Marked(bytes, 8);
}

static int HexDigit(char c) {
    if (c >= '0' && c <= '9') return c - '0';
    if (c >= 'a' && c <= 'f') return c - 'a' + 10;
    if (c >= 'A' && c <= 'F') return c - 'A' + 10;
    return -1;
}

std::optional<Guid> Guid::Parse(std::string_view text) {
    // Brackets must match, and are taken only around the hyphenated form: 36 characters and the
    // two.
    if (text.size() == 38 &&
        ((text.front() == '{' && text.back() == '}') || (text.front() == '(' && text.back() == ')')))
        text = text.substr(1, 36);
    const bool hyphenated = text.size() == 36;
    if (!hyphenated && text.size() != 32) return std::nullopt;

    std::array<uint8_t, 16> bytes = {};
    size_t digits = 0;
    for (size_t i = 0; i < text.size(); ++i) {
        if (hyphenated && (i == 8 || i == 13 || i == 18 || i == 23)) {
            if (text[i] != '-') return std::nullopt;
            continue;
        }
        const int digit = HexDigit(text[i]);
        if (digit < 0) return std::nullopt;
        // Two digits fill a byte, the upper half first: "4f" gives 4, then 4 << 4 | 15 = 0x4f.
        // Both accepted lengths leave exactly 32 digits.
        bytes[digits / 2] = uint8_t(bytes[digits / 2] << 4 | digit);
        ++digits;
    }
    return Guid(bytes);
}

std::string Guid::ToText() const {
    std::string text;
    text.reserve(36);
    for (size_t i = 0; i < bytes.size(); ++i) {
        // Hyphens before these bytes make groups of 8, 4, 4, 4 and 12 digits.
        if (i == 4 || i == 6 || i == 8 || i == 10) text += '-';
        text += "0123456789abcdef"[bytes[i] >> 4];
        text += "0123456789abcdef"[bytes[i] & 15];
    }
    return text;
}

}  // namespace platform

/*
 * Text helpers that the rest of the platform builds on: readable type names, suggestions for
 * misspelt names, comparison without case, counting and cutting UTF-8, splitting, and Base64.
 * DidYouMean rests on NearestName, which picks the candidate with the smallest edit distance. The
 * functions keep no state; those that return views point into the text of the caller, which must
 * outlive them.
 */
#include "platform/base/Text.h"

#include <algorithm>
#include <cctype>
#include <cstdlib>
#include <memory>
#include <numeric>

#include <cxxabi.h>

#include "platform/base/Errors.h"

namespace platform {

std::string TypeName(const std::type_info& type) { return TypeName(type.name()); }

std::string TypeName(const char* mangled) {
    int status = 0;
    // The demangler allocates with malloc, so free has to release the result. On failure it yields
    // null, and the mangled name is used as it is.
    const std::unique_ptr<char, void (*)(void*)> raw(abi::__cxa_demangle(mangled, nullptr, nullptr, &status),
                                                     std::free);
    std::string name;
    for (const char* c = raw ? raw.get() : mangled; *c; ++c) {
        if (c[0] == ':' && c[1] == ':') {
            name += '.';
            ++c;
        } else {
            name += *c;
        }
    }
    // Searches again after each removal, so the prefix also goes from template arguments.
    for (size_t at; (at = name.find("platform.")) != std::string::npos;) name.erase(at, 9);
    return name;
}

std::string_view SimpleName(std::string_view fullName) {
    // Looks for the dot before the first '<' only, so "A.List<B.C>" gives "List<B.C>" and not
    // "C>".
    const size_t dot = fullName.substr(0, fullName.find('<')).rfind('.');
    return dot == std::string_view::npos ? fullName : fullName.substr(dot + 1);
}

// How many letters must be put in, left out or changed to make `a` of `b`.
static size_t EditDistance(std::string_view a, std::string_view b) {
    // One row of the distance table is enough: row[j] is the distance between the letters of `a`
    // taken so far and the first j letters of `b`. Case does not count as a difference.
    std::vector<size_t> row(b.size() + 1);
    std::iota(row.begin(), row.end(), 0);
    for (size_t i = 1; i <= a.size(); ++i) {
        size_t diagonal = row[0];
        row[0] = i;
        for (size_t j = 1; j <= b.size(); ++j) {
            const size_t changed = diagonal + (std::tolower(a[i - 1]) != std::tolower(b[j - 1]));
            // Saves the value of the previous row before it is overwritten; the next column needs
            // it as its diagonal.
            diagonal = row[j];
            row[j] = std::min({changed, row[j - 1] + 1, row[j] + 1});
        }
    }
    return row.back();
}

std::string NearestName(std::string_view wrong, const std::vector<std::string>& names) {
    std::string nearest;
    // The first distance that is too far. Three letters allow 2 edits, ten letters allow 5. Among
    // equally near names the first one stays.
    size_t best = std::max<size_t>(2, wrong.size() / 2) + 1;
    for (const std::string& name : names) {
        const size_t distance = EditDistance(wrong, name);
        if (distance >= best) continue;
        best = distance;
        nearest = name;
    }
    return nearest;
}

std::string DidYouMean(std::string_view wrong, const std::vector<std::string>& names) {
    const std::string nearest = NearestName(wrong, names);
    return nearest.empty() ? std::string() : "; did you mean '" + nearest + "'?";
}

std::string LowerCase(std::string_view text) {
    std::string lower(text);
    std::ranges::transform(lower, lower.begin(), [](unsigned char c) { return std::tolower(c); });
    return lower;
}

bool EqualIgnoringCase(std::string_view a, std::string_view b) {
    return std::ranges::equal(
        a, b, [](unsigned char x, unsigned char y) { return std::tolower(x) == std::tolower(y); });
}

// In UTF-8 the bytes that continue a character have the form 10xxxxxx; any other byte begins one.
static bool StartsCharacter(char byte) { return (byte & 0xC0) != 0x80; }

size_t CountCharacters(std::string_view text) { return std::ranges::count_if(text, StartsCharacter); }

std::string_view FirstCharacters(std::string_view text, size_t count) {
    // Cuts where character number `count` + 1 begins, so the bytes that continue the last one stay
    // with it. A shorter text comes back whole.
    for (size_t at = 0; at < text.size(); ++at)
        if (StartsCharacter(text[at]) && count-- == 0) return text.substr(0, at);
    return text;
}

std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> parts;
    // Empty parts are kept: "a,,b" gives "a", "" and "b", and an empty text gives one empty part.
    for (size_t at; (at = text.find(separator)) != std::string_view::npos; text.remove_prefix(at + 1))
        parts.push_back(text.substr(0, at));
    parts.push_back(text);
    return parts;
}

constexpr std::string_view base64Letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

std::string ToBase64(std::string_view bytes) {
    std::string text;
    text.reserve((bytes.size() + 2) / 3 * 4);
    for (size_t i = 0; i < bytes.size(); i += 3) {
        uint32_t bits = 0;
        // Missing bytes at the end count as zero bits; the loop below writes '=' for the letters
        // that hold none of the input. "M" becomes "TQ==".
        for (size_t j = i; j < i + 3; ++j) bits = bits << 8 | (j < bytes.size() ? uint8_t(bytes[j]) : 0);
        for (size_t j = 0; j < 4; ++j)
            text += i + j > bytes.size() ? '=' : base64Letters[bits >> (18 - 6 * j) & 63];
    }
    return text;
}

std::string FromBase64(std::string_view text) {
    if (text.size() % 4 != 0) throw FormatError("A Base64 text is cut short.");
    // Strips two signs at most; a further '=' is not in the alphabet and is refused below.
    for (int i = 0; i < 2 && text.ends_with('='); ++i) text.remove_suffix(1);
    std::string bytes;
    bytes.reserve(text.size() * 3 / 4);
    uint32_t bits = 0;
    int count = 0;
    for (const char c : text) {
        const size_t value = base64Letters.find(c);
        if (value == base64Letters.npos)
            throw FormatError("A Base64 text holds a character that does not belong there.");
        bits = bits << 6 | uint32_t(value);
        count += 6;
        if (count < 8) continue;
        // The bits left over wait for the next letter; those at the end are padding and are
        // dropped. "TQ" gives 12 bits: 8 make "M", 4 fall away.
        count -= 8;
        bytes += char(bits >> count & 0xFF);
    }
    return bytes;
}

}  // namespace platform

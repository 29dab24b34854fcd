/*
 * Decodes URL-safe Base64, fills placeholders in patterns and renders dictionaries as shortened,
 * optionally masked lines. The dictionary functions build on Truncate, and the plain one is the
 * masking one without keys to mask.
 */
#include "core/values/StringExtensions.h"

#include <algorithm>
#include <cctype>
#include <cstdint>

#include <fmt/format.h>

#include "platform/base/Errors.h"
#include "platform/base/Text.h"

namespace Fenn::Foundation {

std::string StringExtensions::Base64UrlDecode(std::string_view input) {
    // Four characters carry three bytes; a single one left over has just six bits, too few for a
    // byte.
    if (input.size() % 4 == 1) throw ArgumentError("Illegal base64url string!");
    std::string text(input);
    std::ranges::replace(text, '-', '+');
    std::ranges::replace(text, '_', '/');
    // Rounds up to a multiple of four: 6 characters become 8 with two '=', while 8 stay 8.
    text.resize((text.size() + 3) / 4 * 4, '=');
    return FromBase64(text);
}

// Bytes from 0x80 on count as part of a name, so UTF-8 letters work; the cast keeps negative chars
// away from isalnum.
static bool IsNameCharacter(char c) { return std::isalnum(uint8_t(c)) || c == '_' || uint8_t(c) >= 0x80; }

std::string StringExtensions::ReplacePlaceholders(std::string_view pattern, const TextDictionary& values) {
    std::string text;
    while (!pattern.empty()) {
        const size_t open = std::min(pattern.find('{'), pattern.size());
        text += pattern.substr(0, open);
        pattern.remove_prefix(open);
        if (pattern.empty()) break;

        // For "{id}" this is 3, the index of the closing brace; an empty name gives 1 and is no
        // place.
        const size_t nameEnd =
            size_t(std::find_if_not(pattern.begin() + 1, pattern.end(), IsNameCharacter) - pattern.begin());
        const bool isPlace = nameEnd > 1 && nameEnd < pattern.size() && pattern[nameEnd] == '}';
        const std::string* const value =
            isPlace ? values.Find(std::string(pattern.substr(1, nameEnd - 1))) : nullptr;
        // Without a valid place just the brace is passed on, so "{{id}" still has its inner place
        // filled. Inserted values are not searched again.
        const size_t length = isPlace ? nameEnd + 1 : 1;
        text += value ? std::string_view(*value) : pattern.substr(0, length);
        pattern.remove_prefix(length);
    }
    return text;
}

std::string StringExtensions::Truncate(std::string_view value, size_t maxLength) {
    const size_t length = CountCharacters(value);
    if (length <= maxLength) return std::string(value);
    return fmt::format("{}...(omit {} characters)", FirstCharacters(value, maxLength), length - maxLength);
}

std::string DictionaryExtensions::ToKeyValueStringMaskKeys(const TextDictionary& dictionary,
                                                           size_t maxValueLength,
                                                           const std::vector<std::string>& maskKeys) {
    std::string text;
    for (const auto& [key, value] : dictionary) {
        std::string shown = StringExtensions::Truncate(value, maxValueLength);
        // Masking follows truncation, so the stars include the suffix: 600 characters cut at 512
        // show as 535 stars.
        if (std::ranges::find(maskKeys, key) != maskKeys.end())
            shown = std::string(CountCharacters(shown), '*');
        text += key + ": " + shown + "\n";
    }
    return text;
}

std::string DictionaryExtensions::ToKeyValueString(const TextDictionary& dictionary, size_t maxValueLength) {
    return ToKeyValueStringMaskKeys(dictionary, maxValueLength);
}

}  // namespace Fenn::Foundation

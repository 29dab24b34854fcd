#include "platform/description/Json.h"

#include <algorithm>

#include <fmt/format.h>

namespace platform {

static bool IsTooDeep(std::string_view text) {
    int depth = 0;
    bool quoted = false;
    for (size_t i = 0; i < text.size(); ++i) {
        const char c = text[i];
        if (quoted) {
            if (c == '\\') ++i;
            quoted = c != '"';
        } else if (c == '"') {
            quoted = true;
        } else if (c == '[' || c == '{') {
            if (++depth > deepestJson) return true;
        } else if (c == ']' || c == '}') {
            --depth;
        }
    }
    return false;
}

Json ParseJson(std::string_view text) {
    if (IsTooDeep(text)) throw FormatError("The JSON text is nested too deeply.");
    try {
        return Json::parse(text);
    } catch (const Json::parse_error& error) {
        const std::string_view read = text.substr(0, std::min(text.size(), error.byte ? error.byte - 1 : 0));
        const size_t lineStart = read.rfind('\n') + 1;  // npos + 1 is 0
        throw FormatError(fmt::format("line {}, column {}: this is no JSON",
                                      1 + std::ranges::count(read, '\n'), read.size() - lineStart + 1));
    } catch (const Json::exception&) {
        throw FormatError("The JSON text holds a number or a character that cannot be read.");
    }
}

std::string WriteJson(const Json& value, JsonLayout layout) {
    return value.dump(layout == JsonLayout::Indented ? 2 : -1, ' ', false, Json::error_handler_t::replace);
}

}  // namespace platform

#pragma once

#include <optional>
#include <string>
#include <string_view>

#include <nlohmann/json.hpp>

#include "platform/base/Errors.h"

namespace platform {

// A parsed document, or any part of one. Objects keep the order of their members.
//
// This header is heavy: only those who handle free values include it. The others read and write records
// (Records.h).
using Json = nlohmann::ordered_json;

// Deeper texts are refused: nobody writes them in good faith, and they would overflow the stack.
constexpr int deepestJson = 128;

// Throws a `FormatError` that tells the line and column, and nothing of the text itself.
Json ParseJson(std::string_view text);

enum class JsonLayout { Compact, Indented };

// Indented by two blanks a level.
std::string WriteJson(const Json& value, JsonLayout layout = JsonLayout::Compact);

}  // namespace platform

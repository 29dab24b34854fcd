#pragma once

#include <string>
#include <string_view>

#include "platform/description/Forms.h"
#include "platform/description/Reader.h"
#include "platform/description/Writer.h"

namespace platform {

// The value that a JSON text describes. Throws a `FormatError` with the path to what does not fit.
template <class T>
T ReadJsonAs(std::string_view text, const ReadingRules& rules = {}) {
    T value{};
    ReadJsonInto(&value, FormOf<T>(), text, rules);
    return value;
}

template <class T>
T FromJson(const Json& json, const ReadingRules& rules = {}) {
    T value{};
    Reader reader(json, rules);
    ReadValue(&value, FormOf<T>(), reader);
    return value;
}

template <class T>
std::string WriteJsonOf(const T& value, const WritingRules& rules = {}) {
    return WriteJsonOf(&value, FormOf<T>(), rules);
}

}  // namespace platform

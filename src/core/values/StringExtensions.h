#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Dictionary.h"

namespace Fenn::Foundation {

using TextDictionary = Dictionary<std::string, std::string>;

namespace StringExtensions {

// The text in URL-safe Base64, which leaves out the padding.
std::string Base64UrlDecode(std::string_view input);

// "/Games/{gameCode}" with the values put in; names without a value stay.
std::string ReplacePlaceholders(std::string_view pattern, const TextDictionary& values);

// "abcd...(omit 2 characters)"
std::string Truncate(std::string_view value, size_t maxLength);

}  // namespace StringExtensions

// For logs: one "key: value" a line. What belongs to a key to be masked shows as stars.
namespace DictionaryExtensions {

std::string ToKeyValueStringMaskKeys(const TextDictionary& dictionary, size_t maxValueLength = 512,
                                     const std::vector<std::string>& maskKeys = {});
std::string ToKeyValueString(const TextDictionary& dictionary, size_t maxValueLength = 512);

}  // namespace DictionaryExtensions

}  // namespace Fenn::Foundation

#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

namespace platform {

// "Fenn.Input.InputReader": a type's full name, as data and log lines write it. Our own namespace is left
// out.
std::string TypeName(const std::type_info& type);
std::string TypeName(const char* mangled);

// The part of a full type name behind its last dot.
std::string_view SimpleName(std::string_view fullName);

// The name that was probably meant, or none when all are far off.
std::string NearestName(std::string_view wrong, const std::vector<std::string>& names);

// "; did you mean 'kite'?", or nothing when none is near. For the end of an error.
std::string DidYouMean(std::string_view wrong, const std::vector<std::string>& names);

std::string LowerCase(std::string_view text);
bool EqualIgnoringCase(std::string_view a, std::string_view b);

// Characters, where a letter with several bytes counts once.
size_t CountCharacters(std::string_view text);

// The first `count` characters, none cut in half.
std::string_view FirstCharacters(std::string_view text, size_t count);

std::vector<std::string_view> Split(std::string_view text, char separator);

// Bytes as text and back, with padding. What is no Base64 throws a `FormatError`.
std::string ToBase64(std::string_view bytes);
std::string FromBase64(std::string_view text);

}  // namespace platform

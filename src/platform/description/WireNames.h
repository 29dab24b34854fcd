#pragma once

#include <cctype>
#include <string>
#include <string_view>

// How servers name the members of their records: rules for PLATFORM_REGISTER_NAMED (Register.h). Keys of maps
// and free JSON stay as they are.

namespace platform::WireNames {

// "lastPlayedAt" for LastPlayedAt
inline std::string Camel(std::string_view member) {
    std::string name(member);
    name[0] = char(std::tolower(name[0]));
    return name;
}

// "last_played_at" for LastPlayedAt
inline std::string Snake(std::string_view member) {
    std::string name;
    for (const char letter : member) {
        if (std::isupper(letter) && !name.empty()) name += '_';
        name += char(std::tolower(letter));
    }
    return name;
}

}  // namespace platform::WireNames

#pragma once

#include <cctype>

#include "platform/description/Register.h"

namespace Fenn::Analytic {

// The names that analytics expects: "sounds_played" for SoundsPlayed.
template <class T>
void UseWireNames(Marks<T>& marks) {
    boost::mp11::mp_for_each<boost::describe::describe_members<T, boost::describe::mod_public>>(
        [&](auto member) {
            std::string name;
            for (const char* letter = member.name; *letter; ++letter) {
                if (std::isupper(*letter) && !name.empty()) name += '_';
                name += char(std::tolower(*letter));
            }
            marks(member.pointer).JsonName(std::move(name));
        });
}

}  // namespace Fenn::Analytic

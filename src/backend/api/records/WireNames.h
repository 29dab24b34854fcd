#pragma once

#include <cctype>

#include "platform/description/Register.h"

namespace Fenn::GamingService {

// The backend's names begin with a small letter: "lastPlayedAt" for LastPlayedAt.
template <class T>
void UseWireNames(platform::Marks<T>& marks) {
    boost::mp11::mp_for_each<boost::describe::describe_members<T, boost::describe::mod_public>>(
        [&](auto member) {
            std::string name = member.name;
            name[0] = char(std::tolower(name[0]));
            marks(member.pointer).JsonName(std::move(name));
        });
}

}  // namespace Fenn::GamingService

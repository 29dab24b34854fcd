#pragma once

#include <cctype>

#include "core/checks/TypeValidator.h"
#include "platform/description/Register.h"

namespace Fenn::GamingService {

// The backend's names begin with a small letter: "lastPlayedAt" for LastPlayedAt.
template <class T>
void UseWireNames(Marks<T>& marks) {
    boost::mp11::mp_for_each<boost::describe::describe_members<T, boost::describe::mod_public>>(
        [&](auto member) {
            std::string name = member.name;
            name[0] = char(std::tolower(name[0]));
            marks(member.pointer).JsonName(std::move(name));
        });
}

// A text that a request must not go without, and its length in characters.
inline Foundation::TypeValidatorAttribute RequiredText(int shortest = 0, int longest = INT32_MAX) {
    return Foundation::TypeValidatorAttribute(typeid(std::string), false, longest, shortest);
}

}  // namespace Fenn::GamingService

#pragma once

#include "core/checks/TypeValidator.h"

namespace Fenn::GamingService {

// A text that a request must not go without, and its length in characters.
inline Foundation::TypeValidatorAttribute RequiredText(int shortest = 0, int longest = INT32_MAX) {
    return Foundation::TypeValidatorAttribute(typeid(std::string), false, longest, shortest);
}

}  // namespace Fenn::GamingService

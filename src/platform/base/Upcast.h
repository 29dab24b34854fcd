#pragma once

#include <typeinfo>

namespace platform {

// What the compiler knows of the accessible bases of a class, for those who know its type only at run time.
bool HasBase(const std::type_info& type, const std::type_info& base);

// An object of a type as its base, or none when it has no such base.
void* Upcast(void* object, const std::type_info& type, const std::type_info& base);

}  // namespace platform

#include "platform/base/Upcast.h"

#include <cxxabi.h>

namespace platform {

// The question that the C++ runtime asks when it looks for who catches a thrown pointer.
static bool Find(const std::type_info& type, const std::type_info& base, void** object) {
    if (type == base) return true;
    const auto* const wanted = dynamic_cast<const abi::__class_type_info*>(&base);
    return wanted && type.__do_upcast(wanted, object);
}

bool HasBase(const std::type_info& type, const std::type_info& base) {
    void* none = nullptr;  // where the base lies in an object does not matter
    return Find(type, base, &none);
}

void* Upcast(void* object, const std::type_info& type, const std::type_info& base) {
    return object && Find(type, base, &object) ? object : nullptr;
}

}  // namespace platform

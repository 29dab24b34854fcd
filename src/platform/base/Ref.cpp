#include "platform/base/Ref.h"

#include "platform/base/Errors.h"
#include "platform/base/Text.h"

namespace platform {

void ThrowNullReference(const std::type_info& type) {
    throw NullReferenceError("The " + TypeName(type) + " is gone, or was never set.");
}

}  // namespace platform

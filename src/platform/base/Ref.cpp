/*
 * The parts of the reference types that need no template, kept out of the header.
 */
#include "platform/base/Ref.h"

#include "platform/base/Errors.h"
#include "platform/base/Text.h"

namespace platform {

std::shared_ptr<Living> Living::Own(Living* made) {
    // The deleter is written inside a member because the destructor is protected; being virtual,
    // it ends the derived object too.
    return std::shared_ptr<Living>(made, [](Living* living) { delete living; });
}

void ThrowNullReference(const std::type_info& type) {
    throw NullReferenceError("The " + TypeName(type) + " is gone, or was never set.");
}

}  // namespace platform

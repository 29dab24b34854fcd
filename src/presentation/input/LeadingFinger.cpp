#include "presentation/input/LeadingFinger.h"

#include "platform/runtime/Runtime.h"

namespace Fenn::Input {

bool LeadingFinger::IsTaken(int32_t id) const {
    return IsAnother(id) && platform::The<platform::Clock>().RealNow() - lastMove < rest;
}

bool LeadingFinger::Press(int32_t id) {
    if (IsTaken(id)) return false;
    *this = {};
    leading = id;
    return true;
}

bool LeadingFinger::Drag(int32_t id) {
    if (IsTaken(id)) return false;
    leading = id;
    lastMove = platform::The<platform::Clock>().RealNow();
    return true;
}

bool LeadingFinger::Release(int32_t id) {
    if (leading != id) return false;
    *this = {};
    return true;
}

}  // namespace Fenn::Input

#pragma once

#include "platform/loading/NameCheck.h"

namespace platform {

// The name of a parameter or state, in data that cannot say of which animator.
struct AnimatorWord : Word {
    static constexpr const char* kind = "animator's word";
};

}  // namespace platform

#pragma once

#include <functional>

#include "platform/objects/Behaviour.h"

namespace Fenn::Foundation::RoutineUtilities {

// Behind the drawing of this frame, unless the runner's object is switched off before.
void RunAtEndOfFrame(Behaviour& runner, std::function<void()> action);

}  // namespace Fenn::Foundation::RoutineUtilities

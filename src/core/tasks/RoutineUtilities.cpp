/*
 * Defers an action to the end of the frame through a routine on the runner, which holds the action
 * itself meanwhile.
 */
#include "core/tasks/RoutineUtilities.h"

#include "platform/tasks/Waits.h"

namespace Fenn::Foundation::RoutineUtilities {

static Routine AtEndOfFrame(std::function<void()> action) {
    co_await EndOfFrame();
    action();
}

void RunAtEndOfFrame(Behaviour& runner, std::function<void()> action) {
    runner.StartRoutine(AtEndOfFrame(std::move(action)));
}

}  // namespace Fenn::Foundation::RoutineUtilities

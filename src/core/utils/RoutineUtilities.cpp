/*
 * Starts a routine on the runner that waits for the frame's end and then calls the action it was
 * given.
 */
#include "core/utils/RoutineUtilities.h"

#include "platform/tasks/Waits.h"

namespace Fenn::Foundation::RoutineUtilities {

static platform::Routine AtEndOfFrame(std::function<void()> action) {
    co_await platform::EndOfFrame();
    action();
}

void RunAtEndOfFrame(platform::Behaviour& runner, std::function<void()> action) {
    runner.StartRoutine(AtEndOfFrame(std::move(action)));
}

}  // namespace Fenn::Foundation::RoutineUtilities

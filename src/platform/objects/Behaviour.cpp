/*
 * Keeps the routines and subscriptions of a component, and ends both before the component itself
 * ends.
 */
#include "platform/objects/Behaviour.h"

#include <fmt/format.h>

#include "platform/base/Log.h"

namespace platform {

std::shared_ptr<RoutineRun> Behaviour::StartRoutine(Routine routine) {
    const auto run = std::make_shared<RoutineRun>(std::move(routine));
    std::erase_if(routines, [](const auto& other) { return !other->IsRunning(); });
    routines.push_back(run);
    run->Start();
    return run;
}

void Behaviour::StopRoutines() {
    // The list is emptied first, so a routine started while others stop does not disturb the loop.
    for (const auto& run : std::exchange(routines, {})) run->Stop();
}

void Behaviour::StopHearing() {
    for (Subscription& subscription : std::exchange(endings, {})) subscription.End();
}

void Behaviour::StartNow() {
    // Set before the call, so that a `Tell` from within `OnStart` does not start it again.
    hasStarted = true;
    Guard("OnStart", [&] { OnStart(); });
}

void Behaviour::ReportError(const char* callback) const {
    Log::CurrentException(fmt::format("{}.{}", NameOf(this), callback));
}

void Behaviour::End() {
    StopRoutines();
    StopHearing();
    Component::End();
}

}  // namespace platform

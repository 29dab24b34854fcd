#pragma once

#include <functional>

#include "platform/base/Ref.h"
#include "platform/tasks/Task.h"
#include "presentation/utils/Patience.h"

namespace Fenn::Utils::Inactivity {

// Runs an action after so many seconds without activity, and again after longer and longer pauses, each
// counted from the end of the last one. What counts as activity, the reset condition says; any touch shortens
// the pauses. Its owner ticks it once a frame, and holds it by a `shared_ptr`, as the action may outlast him.
class ActionBasedInactivityHandler : public Living {
public:
    using InactivityAction = std::function<Task<>()>;

    ActionBasedInactivityHandler(std::function<bool()> resetCondition, InactivityAction inactivityAction,
                                 float timeOut);

    void Start();
    void Tick(float delta);  // seconds

    // An action under way goes on, and the handler with it.
    void Stop();

private:
    void Resume();
    Task<> TriggerInactivityAction();

    std::function<bool()> resetCondition;
    InactivityAction inactivityAction;
    float timeOut;
    float elapsedTime = 0;
    Patience patience;
    bool isRunning = false;
};

}  // namespace Fenn::Utils::Inactivity

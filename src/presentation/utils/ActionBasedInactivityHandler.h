#pragma once

#include <functional>

#include "platform/base/Ref.h"
#include "platform/tasks/Task.h"

namespace Fenn::Utils::Inactivity {

// Runs an action after so many seconds without activity, and counts anew once that has ended. What counts as
// activity, the reset condition says. Its owner ticks it once a frame, and holds it by a `shared_ptr`, as the
// action may outlast him.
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
    Task<> TriggerInactivityAction();

    std::function<bool()> resetCondition;
    InactivityAction inactivityAction;
    float timeOut;
    float elapsedTime = 0;
    bool isRunning = false;
};

}  // namespace Fenn::Utils::Inactivity

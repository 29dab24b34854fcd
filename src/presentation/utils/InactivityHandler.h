#pragma once

#include "platform/base/Signal.h"
#include "platform/tasks/Task.h"
#include "presentation/utils/Patience.h"

namespace Fenn::Utils::Inactivity {

// Raises its event when nobody has held a key, button or finger down for so many seconds, and again after
// longer and longer pauses. Its owner ticks it once a frame, and holds it by a `shared_ptr`, as its pauses
// may outlast him.
class InactivityHandler : public Living {
public:
    explicit InactivityHandler(float inactivityTimeoutSeconds);

    Listeners<> OnInactivity() { return Listeners(onInactivity); }

    void Tick();
    void Start();  // counts anew
    void Stop();

    // Stops it for a while. The count is not begun anew behind that: an event that came due is raised then.
    void DelayForSeconds(float timeSeconds);

private:
    Task<> Pause(float seconds);

    Signal<> onInactivity;
    float inactivityTimeoutSecs;
    double lastActivityTime;
    Patience patience;
    bool isRunning = true;
};

}  // namespace Fenn::Utils::Inactivity

#pragma once

#include <optional>

#include "platform/tasks/Task.h"

namespace Varrow::Tindle::Loading {

// Counts real seconds, whatever the time scale.
class LoadingTimeTracker : public Living {
public:
    // From 0, until it is stopped or the token is cancelled.
    void Start(const CancellationToken& externalToken);
    void Stop();

    float LoadingTimerSeconds = 0;  // of the running count or the last one

private:
    Task<> StartTimer(CancellationToken token);

    std::optional<CancellationSource> _loadingTimeTrackerCts;
};

}  // namespace Varrow::Tindle::Loading

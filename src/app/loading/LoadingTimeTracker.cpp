/*
 * Counts unscaled frame time in a detached loop that ends only through its token.
 */
#include "app/loading/LoadingTimeTracker.h"

#include "platform/runtime/Clock.h"
#include "platform/tasks/Waits.h"

namespace Varrow::Tindle::Loading {

void LoadingTimeTracker::Start(const CancellationToken& externalToken) {
    // A count that still runs is cancelled before the reset, so that two loops never add to the
    // same number.
    Stop();
    LoadingTimerSeconds = 0;
    _loadingTimeTrackerCts.emplace({externalToken});
    Detach(StartTimer(_loadingTimeTrackerCts->Token()));
}

void LoadingTimeTracker::Stop() {
    if (_loadingTimeTrackerCts) _loadingTimeTrackerCts->Cancel();
    _loadingTimeTrackerCts.reset();
}

Task<> LoadingTimeTracker::StartTimer(CancellationToken token) {
    while (true) {
        co_await NextFrame(token);
        LoadingTimerSeconds += The<Clock>().UnscaledDelta();
    }
}

}  // namespace Varrow::Tindle::Loading

#include "presentation/utils/SessionTimeTracker.h"

#include "platform/runtime/Runtime.h"

namespace Fenn::Utils {

static double Now() { return The<Clock>().RealNow(); }

SessionTimeTracker::SessionTimeTracker(double sessionResetDuration)
    : sessionResetDuration(sessionResetDuration), sessionStartTime(Now()), lastBackgroundStartTime(Now()) {}

double SessionTimeTracker::ActiveSessionTime() const {
    return Now() - sessionStartTime - totalBackgroundTimeInCurrentSession;
}

void SessionTimeTracker::HandleApplicationFocusChange(bool isFocused) {
    if (!isFocused) {
        lastBackgroundStartTime = Now();
        return;
    }
    const double absence = Now() - lastBackgroundStartTime;
    if (absence <= sessionResetDuration) {
        totalBackgroundTimeInCurrentSession += absence;
        return;
    }
    ResetSession();
    sessionReset.Raise();
}

void SessionTimeTracker::ResetSession() {
    sessionStartTime = Now();
    totalBackgroundTimeInCurrentSession = 0;
}

}  // namespace Fenn::Utils

#pragma once

#include "presentation/utils/ISessionTimeTracker.h"

namespace Fenn::Utils {

// Counts by the real clock. A session ends when the app was in the background for longer than it may; the
// next one begins with the return.
class SessionTimeTracker : public Foundation::ISessionTimeTracker, public Living {
public:
    explicit SessionTimeTracker(double sessionResetDuration);  // seconds

    Listeners<> OnSessionReset() override { return Listeners(sessionReset); }
    double ActiveSessionTime() const override;
    void HandleApplicationFocusChange(bool isFocused) override;
    void ResetSession();  // it starts now; nobody is told

private:
    double sessionResetDuration;  // all in seconds
    double sessionStartTime;
    double lastBackgroundStartTime;
    double totalBackgroundTimeInCurrentSession = 0;
    Signal<> sessionReset;
};

}  // namespace Fenn::Utils

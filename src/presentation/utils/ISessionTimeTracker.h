#pragma once

#include "platform/base/Signal.h"

namespace Fenn::Foundation {

// How long the child has been playing, and when a new session begins.
class ISessionTimeTracker {
public:
    virtual ~ISessionTimeTracker() = default;
    virtual Listeners<> OnSessionReset() = 0;
    virtual double ActiveSessionTime() const = 0;  // seconds, less those in the background
    virtual void HandleApplicationFocusChange(bool isFocused) = 0;
};

}  // namespace Fenn::Foundation

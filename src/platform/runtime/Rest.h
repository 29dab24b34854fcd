#pragma once

#include "platform/runtime/Runtime.h"

namespace platform {

// While nobody touches the app, it may do with fewer frames (The<Rest>()).
class Rest {
public:
    // How long they may then last, in seconds.
    void Allow(double seconds) { frame = seconds; }

    void HearTouch() { touched = The<Clock>().RealNow(); }

    // The same for the present moment; 0 where the app does not rest.
    double Frame() const { return The<Clock>().RealNow() - touched > wakefulness ? frame : 0; }

private:
    static constexpr double wakefulness = 2;  // seconds

    double frame = 0;
    double touched = The<Clock>().RealNow() - wakefulness + 0.3;  // the first picture should come soon
};

}  // namespace platform

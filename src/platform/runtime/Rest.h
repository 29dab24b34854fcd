#pragma once

#include <algorithm>

#include "platform/runtime/Runtime.h"

namespace platform {

// While nobody touches the app, it may do with fewer frames; after long the display may go dark
// (The<Rest>()).
class Rest {
public:
    // How long they may then last, in seconds.
    void Allow(double seconds) { frame = seconds; }

    void HearTouch() { touched = The<Clock>().RealNow(); }

    // The same for the present moment; 0 where the app does not rest.
    double Frame() const { return The<Clock>().RealNow() - touched > wakefulness ? frame : 0; }

    // Something plays by itself that a child sits and watches, or dances to.
    void HearShow() { shown = The<Clock>().RealNow(); }

    // Nobody has touched or watched anything for ten minutes.
    bool IsLong() const { return The<Clock>().RealNow() - std::max(touched, shown) > 600; }

private:
    static constexpr double wakefulness = 2;  // seconds

    double frame = 0;
    double touched = The<Clock>().RealNow() - wakefulness + 0.3;  // the first picture should come soon
    double shown = touched;
};

}  // namespace platform

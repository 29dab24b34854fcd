#pragma once

#include "platform/runtime/Runtime.h"

namespace platform {

// The running app, and the one place that knows the order of a frame.
class Frame {
public:
    explicit Frame(RuntimeSetup setup);
    ~Frame();

    // One frame, in the order that the architecture page tells. While the app is paused only events are
    // served.
    void Step(double seconds) { Step(seconds, seconds); }

    // The app's own loop, at the target frame rate until somebody quits.
    void Run();

private:
    void Step(double seconds, double scaledSeconds);

    Runtime runtime;
};

}  // namespace platform

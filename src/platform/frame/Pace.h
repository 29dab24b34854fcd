#pragma once

namespace platform {

// Keeps the frames even: in step with the display, or, where it gives no beat, on a grid of its own. All
// times are seconds.
//
// Frames take themselves to begin exactly on a beat, however late the system has woken them: what moves then
// moves evenly.
class Pace {
public:
    explicit Pace(double now) : begun(now) {}

    // How long to wait for the next frame, which is due `frame` after the last one. `beat` is the time from
    // one picture of the display to the next; 0: the last frame handed none over.
    double EndFrame(double now, double frame, double beat);

    // Gives the time since the last frame began.
    double BeginFrame(double now);

private:
    double begun;      // the last frame
    double step = 0;   // from it to the next one
    double beat = 0;   // 0: on the grid
    double early = 0;  // how far frames have run ahead of the beats that they should have waited for
};

}  // namespace platform

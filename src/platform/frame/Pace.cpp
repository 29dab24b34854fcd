#include "platform/frame/Pace.h"

#include <algorithm>
#include <cmath>

namespace platform {

constexpr double mostAhead = 4;     // beats; more pictures than that no display keeps in a queue
constexpr double slack = 0.1;       // displays tell their rate in whole pictures a second
constexpr double correction = 0.1;  // of the way back to the true beat, with each frame

double Pace::EndFrame(double now, double frame, double displayBeat) {
    if (displayBeat > 0) {
        // Some displays tell a beat and then keep nobody waiting for it.
        const double ahead = early + displayBeat * (1 - slack) - (now - begun);
        early = std::clamp(ahead, 0.0, 2 * mostAhead * displayBeat);
        if (early > mostAhead * displayBeat) displayBeat = 0;
    }
    beat = displayBeat;
    step = frame;
    if (beat == 0) return begun + frame - now;
    // The first beat has been waited for when the picture was handed over.
    const double wanted = std::floor(frame / beat + 0.4), gone = std::round((now - begun) / beat);
    return (wanted - std::max(1.0, gone)) * beat;
}

double Pace::BeginFrame(double now) {
    const double last = begun;
    if (beat > 0) {
        begun += std::max(1.0, std::round((now - begun) / beat)) * beat;
        begun += (now - begun) * correction;
    } else {
        const double due = begun + step;
        begun = now >= due && now - due < step ? due : now;  // a touch may end the wait
    }
    return begun - last;
}

}  // namespace platform

/*
 * Moves the frame's clocks on and tells when physics is due, with real time read from the system
 * or moved by hand. Begin adds scaled time to physicsBehind, and TakePhysicsStep takes 0.02 off at
 * each call until it returns false.
 */
#include "platform/runtime/Clock.h"

#include <algorithm>
#include <ctime>

#include "platform/base/Errors.h"

namespace platform {

static double Read(clockid_t id) {
    timespec time = {};
    clock_gettime(id, &time);
    return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

Clock::Clock(Drive drive) : drive(drive) {}

void Clock::SetTimeScale(float scale) {
    // Put this way round, it turns down NaN too.
    if (!(scale >= 0)) throw ArgumentError("The time scale cannot be negative.");
    timeScale = scale;
}

void Clock::SetTargetFrameRate(int framesPerSecond) {
    if (framesPerSecond < 1 && framesPerSecond != unlimited)
        throw ArgumentError("The target frame rate must be above 0.");
    targetFrameRate = framesPerSecond;
}

// This system clock also counts while the computer sleeps, and setting the date does not move it.
double Clock::RealNow() const { return drive == Drive::ByHand ? real : Read(CLOCK_BOOTTIME); }

DateTime Clock::UtcNow() const {
    return drive == Drive::ByHand ? wall : DateTime::FromUnixSeconds(Read(CLOCK_REALTIME));
}

double Clock::ZoneOffset() {
    tzset();
    // The system counts seconds west of UTC: an hour to the east is -3600 there and 3600 here.
    return double(-timezone);
}

void Clock::Begin(double seconds, double scaledSeconds) {
    ++frame;
    unscaledDelta = seconds;
    unscaledNow += seconds;
    delta = scaledSeconds * timeScale;
    now += delta;
    physicsBehind += delta;
    if (drive == Drive::ByHand) Sleep(seconds);
}

bool Clock::TakePhysicsStep() {
    // Sums of fractions may end a hair below 0.02 and would put a due step off to the next frame.
    constexpr double roundingSlack = 1e-9;
    if (physicsBehind < physicsStep - roundingSlack) return false;
    physicsBehind = std::max(0.0, physicsBehind - physicsStep);
    return true;
}

void Clock::Sleep(double seconds) {
    real += seconds;
    wall = wall.AddSeconds(seconds);
}

}  // namespace platform

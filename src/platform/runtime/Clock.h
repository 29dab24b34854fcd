#pragma once

#include <cstdint>
#include <utility>

#include "platform/base/DateTime.h"

namespace platform {

// The four clocks. Those of the frame stand still within one; the real clock and the wall clock run on, also
// while the app is minimised or the computer sleeps. In tests all of them go by hand.
class Clock {
public:
    enum class Drive { ByItself, ByHand };

    static constexpr double physicsStep = 0.02;      // seconds of scaled time
    static constexpr double longestFrame = 1.0 / 3;  // what a stall hands on at most

    explicit Clock(Drive drive);
    bool IsByHand() const { return drive == Drive::ByHand; }

    double Now() const { return now; }
    float Delta() const { return float(delta); }
    double UnscaledNow() const { return unscaledNow; }
    float UnscaledDelta() const { return float(unscaledDelta); }
    uint64_t Frame() const { return frame; }

    float TimeScale() const { return timeScale; }
    void SetTimeScale(float scale);

    double RealNow() const;  // seconds, from any start
    DateTime UtcNow() const;
    DateTime LocalNow() const { return UtcNow().ToLocal(); }
    static double ZoneOffset();  // seconds to add to UTC, without summer time

    // Begins a frame that lasts so many unscaled seconds. Scaled time may be capped.
    void Begin(double seconds, double scaledSeconds);

    // Whether a physics step is due; takes it.
    bool TakePhysicsStep();

    // A step while the app is paused: only the real and the wall clock go on.
    void Pause(double seconds) {
        if (drive == Drive::ByHand) Sleep(seconds);
    }

    // What the app aims at, in frames a second.
    static constexpr int unlimited = -1;
    int TargetFrameRate() const { return targetFrameRate; }
    void SetTargetFrameRate(int framesPerSecond);

    // In step with a display, which shows a picture every so many seconds: told when one was handed over, and
    // asked for once; 0 if there was none.
    void HearBeat(double seconds) { beat = seconds; }
    double TakeBeat() { return std::exchange(beat, 0); }

    // By hand: time goes by and no frame sees it, as when the computer sleeps.
    void Sleep(double seconds);
    void SetUtcNow(DateTime utc) { wall = utc; }

private:
    Drive drive;
    double now = 0, delta = 0;
    double unscaledNow = 0, unscaledDelta = 0;
    double physicsBehind = 0;
    float timeScale = 1;
    uint64_t frame = 0;
    int targetFrameRate = 60;
    double beat = 0;
    double real = 1000;  // by hand
    DateTime wall = DateTime({.year = 2025, .month = 6, .day = 2, .hour = 9}, DateTime::Zone::Utc);
};

}  // namespace platform

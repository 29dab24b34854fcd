#pragma once

#include "colouring/daubery/LxHitScreenBase2D.h"

namespace Daubery {

// A ruler: a straight line from where the finger came down. It shows until the finger lifts, then it is
// painted.
class LxHitScreenLine2D : public LxHitScreenBase2D {
public:
    enum class FrequencyType {
        StartAndEnd,
        PixelInterval,
        ScaledPixelInterval,
        StretchedPixelInterval,
        StretchedScaledPixelInterval,
        Once
    };
    BOOST_DESCRIBE_NESTED_ENUM(FrequencyType, StartAndEnd, PixelInterval, ScaledPixelInterval,
                               StretchedPixelInterval, StretchedScaledPixelInterval, Once)

    void HandleFingerUpdate(const Finger& finger, bool down, bool up) override;
    void BreakFinger(const Finger& finger) override { Connector().BreakHits(finger); }

private:
    // In pixels of the screen.
    std::vector<Vector2> PointsBetween(Vector2 start, Vector2 end) const;

    FrequencyType frequency = FrequencyType::PixelInterval;
    float interval = 10;    // pixels
    float position = 0;     // with `Once`: 0 at the start, 1 at the end,
    float pixelOffset = 0;  // and so much further

    BOOST_DESCRIBE_CLASS(LxHitScreenLine2D, (LxHitScreenBase2D), (), (),
                         (frequency, interval, position, pixelOffset))
};

}  // namespace Daubery

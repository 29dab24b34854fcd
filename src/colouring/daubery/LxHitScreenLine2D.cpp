/*
 * Paints a straight row of dabs between where a finger came down and where it is now. Each update
 * works out the whole row anew, as a preview until the finger lifts; then the states are stored
 * first and the row is painted to stay. Hits are broken off after each update, so that one row
 * does not join on to the next.
 */
#include "colouring/daubery/LxHitScreenLine2D.h"

#include "platform/base/Maths.h"

PLATFORM_REGISTER(Daubery::LxHitScreenLine2D)

namespace Daubery {

void LxHitScreenLine2D::HandleFingerUpdate(const Finger& finger, bool, bool up) {
    if (finger->Index < 0) return;
    if (up) StoreStates();
    const Vector2 start = finger->StartScreenPosition, end = finger->ScreenPosition;
    for (const Vector2 point : PointsBetween(start, end))
        PaintAt({.screenPosition = point,
                 .screenPositionOld = point - (end - start),
                 .preview = !up,
                 .pressure = finger->Pressure,
                 .owner = finger});
    Connector().BreakHits(finger);
}

std::vector<Vector2> LxHitScreenLine2D::PointsBetween(Vector2 start, Vector2 end) const {
    using enum FrequencyType;
    const Vector2 way = end - start;
    if (frequency == StartAndEnd) return {start, end};
    // With a position of 0.5, an offset of 10 and a line of 100, the dab lands 60 from the start.
    if (frequency == Once) return {start + way.Normalised() * pixelOffset + way * position};

    const bool isScaled = frequency == ScaledPixelInterval || frequency == StretchedScaledPixelInterval;
    const bool isStretched = frequency == StretchedPixelInterval || frequency == StretchedScaledPixelInterval;
    float spacing = isScaled ? interval / LxInputManager::ScaleFactor() : interval;
    const int steps = spacing > 0 ? int(way.Length() / spacing) : 0;
    // A line of 95 with an interval of 10 has 9 steps, which end at 90; stretched, each step is 95
    // / 9 = 10.56 and the last dab lands on the end.
    if (isStretched && steps > 0) spacing = way.Length() / float(steps);
    std::vector<Vector2> points = {start};
    for (int i = 0; i < steps; ++i) points.push_back(MoveTowards(points.back(), end, spacing));
    return points;
}

}  // namespace Daubery

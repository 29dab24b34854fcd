/*
 * Spreads dots evenly along a curve and turns each one so that its up points back at the dot
 * before.
 */
#include "engines/tracing/PathData.h"

#include "platform/base/Maths.h"

namespace Tindle::Tracing {

// Just short of the end, which on a closed curve is the start.
constexpr float lastFraction = 0.999f;

std::vector<Pose> CalculatePoses(const CurvePath& curvePath, float sampleFactor) {
    const float length = curvePath.Length();
    // A length of 2 at factor 2.5 gives 5 dots, at the fractions 0, 0.25, 0.5, 0.75 and 0.999; a
    // length of 0.1 rounds to none.
    const int count = int(RoundHalfToEven(length * sampleFactor));
    if (count <= 0) return {};
    if (count == 1) return {{.position = curvePath.PointAt(0), .rotation = {}}};

    std::vector<Pose> poses;
    for (int i = 0; i < count; ++i) {
        const float fraction = std::min(float(i) / float(count - 1), lastFraction);
        const Vector3 position = curvePath.PointAt(fraction * length);
        Quaternion rotation;
        if (i > 0) {
            const Vector3 back = poses.back().position - position;
            // On a stroke to the right, back lies at 180 degrees; less 90, the rotation takes up
            // to the left.
            rotation = Quaternion::Flat(ToDegrees(std::atan2(back.y, back.x)) - 90);
        }
        poses.push_back({position, rotation});
    }
    // The first dot has none before it and borrows the direction of the second, which exists as
    // `count` is at least 2 here.
    poses[0].rotation = poses[1].rotation;
    return poses;
}

}  // namespace Tindle::Tracing

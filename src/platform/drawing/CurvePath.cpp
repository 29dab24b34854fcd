/*
 * Turns nodes with handles into a polygon in the world and answers lengths and points from it. The
 * polygon is found lazily: each question goes through Refresh(), which works only when the
 * object's matrix differs from the remembered one. Whatever changes the nodes must therefore reset
 * that matrix.
 */
#include "platform/drawing/CurvePath.h"

#include <algorithm>
#include <cmath>

#include "platform/base/Maths.h"
#include "platform/description/Register.h"
#include "platform/objects/Behaviour.h"
#include "platform/objects/Transform.h"

PLATFORM_REGISTER(platform::CurvePath)

namespace platform {

constexpr float finest = 0.005f;  // how far the polygon may lie from the curve, in units

void CurvePath::SetNodes(std::vector<CurveNode> newNodes) {
    nodes = std::move(newNodes);
    toWorld.reset();
}

void CurvePath::AddSegment(const CurveNode& from, const CurveNode& to) const {
    const Vector3 a = toWorld->Point(from.place), b = toWorld->Point(from.place + from.out);
    const Vector3 c = toWorld->Point(to.place + to.in), d = toWorld->Point(to.place);
    int steps = 1;
    if (from.out != Vector2() || to.in != Vector2()) {
        // A cubic split into n even steps strays from its chords by at most 0.75 * bend / n²,
        // which is solved here for n. A bend of 0.05 gives the root of 7.5, about 2.7, so 3 steps.
        const float bend = std::max((a - b * 2 + c).Length(), (b - c * 2 + d).Length());
        steps = std::clamp(int(std::ceil(std::sqrt(0.75f * bend / finest))), 1, 200);
    }
    for (int i = 1; i <= steps; ++i) {
        const float t = float(i) / float(steps), u = 1 - t;
        corners.push_back(a * (u * u * u) + b * (3 * u * u * t) + c * (3 * u * t * t) + d * (t * t * t));
    }
}

void CurvePath::Refresh() const {
    // An empty toWorld equals no matrix, so a reset forces the work even if the object has not
    // moved.
    if (toWorld == Place().ToWorld()) return;
    toWorld = Place().ToWorld();
    corners.clear();
    distances.clear();
    if (nodes.empty()) return;
    corners.push_back(toWorld->Point(nodes.front().place));
    for (size_t i = 1; i < nodes.size(); ++i) AddSegment(nodes[i - 1], nodes[i]);
    if (isClosed) AddSegment(nodes.back(), nodes.front());

    distances.push_back(0);
    for (size_t i = 1; i < corners.size(); ++i)
        distances.push_back(distances.back() + Distance(corners[i - 1], corners[i]));
}

float CurvePath::Length() const {
    Refresh();
    return distances.empty() ? 0 : distances.back();
}

std::span<const Vector3> CurvePath::Corners() const {
    Refresh();
    return corners;
}

Vector3 CurvePath::PointAt(float distance) const {
    const float length = Length();
    if (corners.empty()) return Place().Position();
    if (length <= 0) return corners.front();
    const float along = Repeat(distance, length);
    // With distances 0, 2 and 5, a distance of 8 becomes 3 along; the first corner beyond that is
    // number 2, and the point lies a third of the way from corner 1. The clamp keeps a value
    // rounded up to the full length on the last stretch.
    const size_t next = std::clamp<size_t>(
        size_t(std::ranges::upper_bound(distances, along) - distances.begin()), 1, corners.size() - 1);
    const float from = distances[next - 1], to = distances[next];
    return Lerp(corners[next - 1], corners[next], to > from ? (along - from) / (to - from) : 0);
}

}  // namespace platform

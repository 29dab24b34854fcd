#include "platform/drawing/LineRenderer.h"

#include <algorithm>

#include "platform/base/Maths.h"
#include "platform/description/Register.h"
#include "platform/graphics/Painter.h"
#include "platform/objects/Transform.h"

PLATFORM_REGISTER(platform::LineRenderer)

namespace platform {

constexpr float longestCorner = 2;  // how many half widths a sharp corner may stick out

Box LineRenderer::Bounds() const {
    if (points.empty()) return {Place().Position(), {}};
    Box box = {points.front(), {}};
    for (const Vector3 point : points) box = box.Around({point, {}});
    const float margin = std::max(startWidth, endWidth) / 2;
    return {box.centre, box.extents + Vector3(margin, margin)};
}

static Vector2 LeftOf(Vector2 direction) { return {-direction.y, direction.x}; }

// From the middle of the ribbon to its left edge, for half a width of 1.
static Vector2 EdgeAt(Vector2 before, Vector2 behind) {
    const Vector2 left = LeftOf((before + behind).Normalised());
    if (left.SquaredLength() == 0) return LeftOf(before);  // it turns back
    return left * std::min(longestCorner, 1 / std::max(0.01f, Dot(left, LeftOf(before))));
}

void LineRenderer::Draw(Painter& painter) {
    std::vector<Vector2> path;
    for (const Vector3 point : points)
        if (path.empty() || point.XY() != path.back()) path.push_back(point.XY());
    if (path.size() < 2) return;

    float length = 0;
    for (size_t i = 1; i < path.size(); ++i) length += Distance(path[i - 1], path[i]);

    std::vector<Vertex> vertices;
    std::vector<uint16_t> corners;
    float along = 0;
    for (size_t i = 0; i < path.size(); ++i) {
        if (i > 0) along += Distance(path[i - 1], path[i]);
        const Vector2 behind = i + 1 < path.size() ? (path[i + 1] - path[i]).Normalised() : Vector2();
        const Vector2 before = i > 0 ? (path[i] - path[i - 1]).Normalised() : behind;
        const float t = along / length;
        const Vector2 edge =
            EdgeAt(before, i + 1 < path.size() ? behind : before) * (Lerp(startWidth, endWidth, t) / 2);
        const Colour colour = Lerp(startColour, endColour, t);
        vertices.push_back({path[i] + edge, {t, 1}, colour});
        vertices.push_back({path[i] - edge, {t, 0}, colour});
        if (i == 0) continue;
        const auto first = uint16_t(vertices.size() - 4);
        for (const int corner : {0, 1, 2, 2, 1, 3}) corners.push_back(uint16_t(first + corner));
    }
    Paint(painter, vertices, corners, {}, nullptr);
}

}  // namespace platform

/*
 * Builds a ribbon of triangles along the points, with soft edges. Draw() drops repeated points,
 * measures the path, and then sets four vertices across it at each point, with width and colour
 * mixed by the share of the length covered so far. Neighbouring rows are joined by three strips: a
 * fading one, the full one and another fading one.
 */
#include "platform/drawing/LineRenderer.h"

#include <algorithm>

#include "platform/base/Maths.h"
#include "platform/description/Register.h"
#include "platform/graphics/Painter.h"
#include "platform/objects/Behaviour.h"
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
    // The edge grows by one over the cosine of half the turn, which keeps the ribbon's width even
    // round a corner. A right angle gives about 1.41; turns sharper than 120 degrees are cut off
    // at the longest corner.
    return left * std::min(longestCorner, 1 / std::max(0.01f, Dot(left, LeftOf(before))));
}

// Two equal points in a row would have no direction between them. As z is dropped, points that
// differ only in z count as equal too.
static std::vector<Vector2> WithoutRepeats(const std::vector<Vector3>& points) {
    std::vector<Vector2> path;
    for (const Vector3 point : points)
        if (path.empty() || point.XY() != path.back()) path.push_back(point.XY());
    return path;
}

static float UnitsInAPixel(const Painter& painter) {
    const Vector2Int size = painter.Size();
    // The picture runs from -1 to 1, so half of it times the size gives pixels. If one unit covers
    // 0.2 of it on 1000 pixels, that makes 100 pixels a unit, and so 0.01 units a pixel.
    const Vector3 unit = painter.View().Direction({0, 1, 0}) * 0.5f;
    return 1 / std::max(0.001f, Vector2{unit.x * float(size.x), unit.y * float(size.y)}.Length());
}

void LineRenderer::Draw(Painter& painter) {
    const std::vector<Vector2> path = WithoutRepeats(points);
    if (path.size() < 2) return;

    float length = 0;
    for (size_t i = 1; i < path.size(); ++i) length += Distance(path[i - 1], path[i]);

    const float soft = UnitsInAPixel(painter) / 2;  // its edges fade over a pixel
    std::vector<Vertex> vertices;
    std::vector<uint16_t> corners;
    Vector2 before = (path[1] - path[0]).Normalised();
    float along = 0;
    for (size_t i = 0; i < path.size(); ++i) {
        const Vector2 behind = i + 1 < path.size() ? (path[i + 1] - path[i]).Normalised() : before;
        // The length is above zero here, because the path has at least two points and neighbours
        // differ.
        const float t = along / length, half = Lerp(startWidth, endWidth, t) / 2;
        const Vector2 edge = EdgeAt(before, behind);
        const Colour colour = Lerp(startColour, endColour, t), faded = colour.WithAlpha(0);
        // The fade lies half inside and half outside the true edge. A ribbon thinner than a pixel
        // has its inner vertices meet in the middle.
        const Vector2 inner = edge * std::max(0.0f, half - soft), outer = edge * (half + soft);
        vertices.insert(vertices.end(), {{path[i] + outer, {t, 1}, faded},
                                         {path[i] + inner, {t, 1}, colour},
                                         {path[i] - inner, {t, 0}, colour},
                                         {path[i] - outer, {t, 0}, faded}});
        // Each point after the first is joined to the one before. For point 1 the first strip has
        // the triangles 0, 1, 4 and 4, 1, 5, where 4 and 5 belong to the new row.
        if (i > 0)
            for (const size_t strip : {0, 1, 2})
                for (const size_t corner : {0, 1, 4, 4, 1, 5})
                    corners.push_back(uint16_t((i - 1) * 4 + strip + corner));
        if (i + 1 < path.size()) along += Distance(path[i], path[i + 1]);
        before = behind;
    }
    Paint(painter, vertices, corners, {}, nullptr);
}

}  // namespace platform

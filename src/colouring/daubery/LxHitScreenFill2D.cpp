/*
 * Fills the ground that a finger has gone round. When the finger lifts, its recorded path is boxed
 * in and a centred grid of points is laid over the box. Each grid point that the closed path
 * encloses gets a dab of its own, not joined to its neighbours.
 */
#include "colouring/daubery/LxHitScreenFill2D.h"

PLATFORM_REGISTER(Daubery::LxHitScreenFill2D)

namespace Daubery {

Rect LxHitScreenFill2D::GetArea(std::span<const Vector2> points) {
    if (points.empty()) return {};
    Box area{points.front(), {}};
    for (const Vector2 point : points) area = area.Around({point, {}});
    return Rect::Between(area.Min().XY(), area.Max().XY());
}

double LxHitScreenFill2D::LineSide(Vector2 a, Vector2 b, Vector2 p) {
    return (double(b.y) - a.y) * (double(p.x) - a.x) - (double(b.x) - a.x) * (double(p.y) - a.y);
}

bool LxHitScreenFill2D::Contains(std::span<const Vector2> points, Vector2 xy) {
    if (points.empty()) return false;
    int turns = 0;
    Vector2 a = points.front();
    // Begins with the edge from the first point to the last, which closes the path, then walks
    // back to the first. An edge holds its lower end but not its upper one, so a corner where two
    // edges meet is not counted twice.
    for (size_t i = points.size(); i-- > 0;) {
        const Vector2 b = points[i];
        if (a.y <= xy.y && b.y > xy.y && LineSide(a, b, xy) > 0) ++turns;
        if (a.y > xy.y && b.y <= xy.y && LineSide(a, b, xy) < 0) --turns;
        a = b;
    }
    return turns != 0;
}

void LxHitScreenFill2D::OnFingerUp(Link& link) {
    const std::vector<Vector2> path = link.History;
    const Rect area = GetArea(path);
    const Vector2 inner = area.Size() - Vector2{fillSpacing, fillSpacing} / 2;
    if (fillSpacing <= 0 || inner.x <= 0 || inner.y <= 0) return;
    // An area 21 wide with a spacing of 5 gives ceil(18.5 / 5) = 4 columns, so 5 dabs span 20 and
    // leave half a pixel at either side.
    const int columns = int(std::ceil(inner.x / fillSpacing)), rows = int(std::ceil(inner.y / fillSpacing));
    const Vector2 first = area.Centre() - Vector2{float(columns), float(rows)} * (fillSpacing / 2);
    for (int row = 0; row <= rows; ++row)
        for (int column = 0; column <= columns; ++column) {
            const Vector2 point = first + Vector2{float(column), float(row)} * fillSpacing;
            if (Contains(path, point))
                PaintAt({.screenPosition = point, .screenPositionOld = point}, Joining::None);
        }
}

}  // namespace Daubery

/*
 * Answers where a collider's shape lies once it is placed in the world, and cuts closed paths into
 * convex pieces. Bounds and ClosestEdgePoint move each corner through a FlatPlacing before they
 * measure, so turned and unevenly scaled shapes come out right. CutConvex tidies the path, makes
 * it wind to the left, cuts triangles off it and joins them again while they stay convex and
 * within the corner limit. The helpers for cutting rely on that winding: a left turn is positive
 * for them.
 */
#include "platform/physics/Outline.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace platform {

// Columns 0 and 1 are the axes and column 3 is the origin; z is dropped from each.
FlatPlacing FlatPlacing::Of(const Matrix& matrix) {
    return {matrix.Column(0).XY(), matrix.Column(1).XY(), matrix.Column(3).XY()};
}

float FlatPlacing::Widest() const { return std::max(right.Length(), up.Length()); }

bool FlatPlacing::IsLike(const FlatPlacing& other) const {
    constexpr float near = 0.0002f;
    return Distance(right, other.right) < near && Distance(up, other.up) < near &&
           Distance(origin, other.origin) < near;
}

Rect Outline::Bounds(const FlatPlacing& placing) const {
    if (kind == Kind::Circle) {
        // A circle stays a circle under uneven scales and takes the larger one: radius 0.5 at
        // scales 2 and 3 reaches 1.5 to each side.
        const Vector2 reach = Vector2(1, 1) * (radius * placing.Widest());
        const Vector2 middle = placing.Point(centre);
        return Rect::Between(middle - reach, middle + reach);
    }
    if (paths.empty() || paths.front().empty()) return {placing.origin.x, placing.origin.y, 0, 0};
    Vector2 min = placing.Point(paths.front().front()), max = min;
    for (const Path& path : paths)
        for (const Vector2 corner : path) {
            const Vector2 p = placing.Point(corner);
            min = {std::min(min.x, p.x), std::min(min.y, p.y)};
            max = {std::max(max.x, p.x), std::max(max.y, p.y)};
        }
    return Rect::Between(min, max);
}

static Vector2 ClosestOn(Vector2 from, Vector2 to, Vector2 point) {
    const Vector2 side = to - from;
    const float length = side.SquaredLength();
    // Both ends are the same place, and the division below would be by zero.
    if (length == 0) return from;
    // The clamp keeps the result on the side: from (0, 0) to (4, 0), the point (6, 3) gives 24 /
    // 16 = 1.5, cut to 1, and so the end (4, 0).
    return from + side * std::clamp(Dot(point - from, side) / length, 0.0f, 1.0f);
}

Vector2 Outline::ClosestEdgePoint(Vector2 point, const FlatPlacing& placing) const {
    if (kind == Kind::Circle) {
        const Vector2 middle = placing.Point(centre);
        const Vector2 outwards = (point - middle).Normalised();
        // The middle itself has no direction outwards, so the top of the circle stands for it.
        // Points inside are moved out to the edge, too.
        return middle + (outwards == Vector2() ? Vector2(0, 1) : outwards) * (radius * placing.Widest());
    }
    // This stays the answer when there is no side at all, as in a line of one point.
    Vector2 closest = placing.origin;
    float nearest = std::numeric_limits<float>::infinity();
    for (const Path& path : paths)
        for (size_t i = kind == Kind::Filled ? 0 : 1; i < path.size(); ++i) {
            // Only a filled path begins at 0, where its closing side runs from the last corner to
            // the first.
            const Vector2 from = placing.Point(path[i == 0 ? path.size() - 1 : i - 1]);
            const Vector2 found = ClosestOn(from, placing.Point(path[i]), point);
            const float distance = (found - point).SquaredLength();
            if (distance >= nearest) continue;
            nearest = distance;
            closest = found;
        }
    return closest;
}

// Cutting: ears are cut off the path one by one, then neighbours grow together as long as they stay convex.

static float Turn(Vector2 a, Vector2 b, Vector2 c) { return Cross(b - a, c - b); }  // above 0: to the left

static void RemoveIdleCorners(Path& path) {
    for (size_t i = 0; i < path.size() && path.size() >= 3;) {
        const Vector2 before = path[(i + path.size() - 1) % path.size()], after = path[(i + 1) % path.size()];
        // A corner is idle when it repeats the next one or lies on a straight line: of (0, 0), (1,
        // 0), (2, 0), (2, 2) the second goes. After erasing, the index stays, as the next corner
        // has slid into its place.
        const bool isIdle = path[i] == after || std::abs(Turn(before, path[i], after)) < 1e-9f;
        if (isIdle)
            path.erase(path.begin() + std::ptrdiff_t(i));
        else
            ++i;
    }
}

static float AreaOf(const Path& path) {
    float doubled = 0;
    // Above 0 when the path winds to the left: the unit square from (0, 0) over (1, 0) sums to 2,
    // so its area is 1, and -1 the other way round.
    for (size_t i = 0; i < path.size(); ++i) doubled += Cross(path[i], path[(i + 1) % path.size()]);
    return doubled / 2;
}

static bool IsConvex(const Path& path) {
    for (size_t i = 0; i < path.size(); ++i)
        if (Turn(path[i], path[(i + 1) % path.size()], path[(i + 2) % path.size()]) < 0) return false;
    return true;
}

static bool IsEar(const Path& path, size_t tip) {
    const Vector2 a = path[(tip + path.size() - 1) % path.size()], b = path[tip],
                  c = path[(tip + 1) % path.size()];
    // A tip that turns right or goes straight on cannot be cut off; the triangle would lie outside
    // the path or be empty.
    if (Turn(a, b, c) <= 0) return false;
    return std::ranges::none_of(path, [&](Vector2 p) {
        // Corners on the rim of the triangle count as inside. Those at the same place as one of
        // its three do not, so a path may touch itself there.
        return p != a && p != b && p != c && Turn(a, b, p) >= 0 && Turn(b, c, p) >= 0 && Turn(c, a, p) >= 0;
    });
}

static std::vector<Path> CutIntoTriangles(Path path) {
    std::vector<Path> triangles;
    while (path.size() > 3) {
        size_t tip = 0;
        while (tip < path.size() && !IsEar(path, tip)) ++tip;
        // Some corner must go in each round, or the loop would not end.
        if (tip == path.size()) tip = 0;  // it crosses itself
        const Path ear = {path[(tip + path.size() - 1) % path.size()], path[tip],
                          path[(tip + 1) % path.size()]};
        // Flat triangles and those that wind to the right are dropped, so each piece winds to the
        // left as IsConvex expects.
        if (AreaOf(ear) > 0) triangles.push_back(ear);
        path.erase(path.begin() + std::ptrdiff_t(tip));
    }
    if (AreaOf(path) > 0) triangles.push_back(std::move(path));
    return triangles;
}

// Both as one, when they share a side and are convex together; else nothing.
static Path Join(const Path& a, const Path& b, size_t mostCorners) {
    // The two corners of the shared side would be counted twice: two triangles make 3 + 3 - 2 = 4
    // corners.
    if (a.size() + b.size() - 2 > mostCorners) return {};
    for (size_t i = 0; i < a.size(); ++i)
        for (size_t j = 0; j < b.size(); ++j) {
            // Both wind the same way, so a shared side runs backwards in the other one. Exact
            // comparison will do, as the corners are copies from one path.
            if (a[i] != b[(j + 1) % b.size()] || a[(i + 1) % a.size()] != b[j]) continue;
            Path joined;
            // All of the first from the end of the shared side round to its start, then the rest
            // of the second: A B C and B A D become B C A D.
            for (size_t k = 1; k <= a.size(); ++k) joined.push_back(a[(i + k) % a.size()]);
            for (size_t k = 2; k < b.size(); ++k) joined.push_back(b[(j + k) % b.size()]);
            return IsConvex(joined) ? joined : Path();
        }
    return {};
}

std::vector<Path> CutConvex(Path path, size_t mostCorners) {
    RemoveIdleCorners(path);
    if (path.size() < 3) return {};
    // The steps below take a left turn for an outer corner, so the path must wind to the left.
    if (AreaOf(path) < 0) std::ranges::reverse(path);
    if (path.size() <= mostCorners && IsConvex(path)) return {std::move(path)};

    std::vector<Path> pieces = CutIntoTriangles(std::move(path));
    for (size_t i = 0; i < pieces.size(); ++i)
        for (size_t j = i + 1; j < pieces.size();) {
            Path joined = Join(pieces[i], pieces[j], mostCorners);
            if (joined.empty()) {
                ++j;
                continue;
            }
            pieces[i] = std::move(joined);
            pieces.erase(pieces.begin() + std::ptrdiff_t(j));
            // Pieces that were refused before may fit the grown one, so the search starts over
            // behind it.
            j = i + 1;  // it may reach others now
        }
    return pieces;
}

}  // namespace platform

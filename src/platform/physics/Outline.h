#pragma once

#include <vector>

#include "platform/base/Vectors.h"

namespace platform {

using Path = std::vector<Vector2>;

// How a space lies in another one, seen from the front.
struct FlatPlacing {
    Vector2 right = {1, 0};
    Vector2 up = {0, 1};
    Vector2 origin;

    static FlatPlacing Of(const Matrix& matrix);

    Vector2 Point(Vector2 p) const { return origin + right * p.x + up * p.y; }
    float Widest() const;                         // the larger of its two scales
    bool IsLike(const FlatPlacing& other) const;  // but for rounding
};

// The shape of a collider in the space of its object.
struct Outline {
    enum class Kind { Filled, Line, Circle };

    Kind kind = Kind::Filled;
    std::vector<Path> paths;  // closed when filled, else open
    Vector2 centre;           // of a circle
    float radius = 0;

    Rect Bounds(const FlatPlacing& placing) const;

    // The nearest point of its edge.
    Vector2 ClosestEdgePoint(Vector2 point, const FlatPlacing& placing) const;
};

// Convex shapes that fill a closed path together, each with at most so many corners. The path may wind either
// way; where it crosses itself they fill it roughly.
std::vector<Path> CutConvex(Path path, size_t mostCorners);

}  // namespace platform

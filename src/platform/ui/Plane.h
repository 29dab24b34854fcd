#pragma once

#include <optional>

#include "platform/base/Vectors.h"

namespace platform {

// How the places of a rectangle, in its own units, show on the screen.
struct Plane {
    Vector2 right;  // pixels for a unit
    Vector2 up;
    Vector2 origin;

    explicit Plane(const Matrix& toScreen)
        : right(toScreen.Column(0).XY()), up(toScreen.Column(1).XY()), origin(toScreen.Column(3).XY()) {}

    Vector2 ToScreen(Vector2 place) const { return origin + right * place.x + up * place.y; }

    // None when the rectangle is seen from its edge, or squeezed to nothing.
    std::optional<Vector2> FromScreen(Vector2 pixel) const {
        const float area = Cross(right, up);
        if (std::abs(area) < 1e-9f) return std::nullopt;
        const Vector2 from = pixel - origin;
        return Vector2{Cross(from, up) / area, Cross(right, from) / area};
    }
};

}  // namespace platform

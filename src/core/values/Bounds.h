#pragma once

#include "platform/base/Vectors.h"

namespace Olm_Core::Utils {

// Four limits for a position. With inverted ones a value below the lower limit ends there.
struct Bounds {
    float Left = 0;
    float Right = 0;
    float Top = 0;
    float Bottom = 0;

    Vector2 GetBoundedPosition(Vector2 position) const {
        return {Bounded(position.x, Left, Right), Bounded(position.y, Bottom, Top)};
    }
    Vector3 GetBoundedPosition(Vector3 position) const {
        return {GetBoundedPosition(position.XY()), position.z};
    }

private:
    static float Bounded(float value, float low, float high) {
        return value < low ? low : value > high ? high : value;
    }

    BOOST_DESCRIBE_CLASS(Bounds, (), (Left, Right, Top, Bottom), (), ())
};

}  // namespace Olm_Core::Utils

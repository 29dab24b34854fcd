#pragma once

#include "platform/base/Describe.h"

// What a bus can roll on, more or less.
enum class WheelShape {
    None = -1,
    Round = 1,
    Square = 2,
    Triangle = 3,
    SmallCircle = 4,
    RightTriangle = 5,
    Rectangle = 6,
    Rhombus = 7,
    Trapezoid = 8,
};
BOOST_DESCRIBE_ENUM(WheelShape, None, Round, Square, Triangle, SmallCircle, RightTriangle, Rectangle, Rhombus,
                    Trapezoid)

namespace Varrow::Tindle::BusRamp {

constexpr bool IsRound(WheelShape shape) {
    return shape == WheelShape::Round || shape == WheelShape::SmallCircle;
}

}  // namespace Varrow::Tindle::BusRamp

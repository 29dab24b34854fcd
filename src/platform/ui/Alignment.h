#pragma once

#include "platform/base/Vectors.h"

namespace platform {

enum class Alignment { TopLeft, Top, TopRight, Left, Centre, Right, BottomLeft, Bottom, BottomRight };
BOOST_DESCRIBE_ENUM(Alignment, TopLeft, Top, TopRight, Left, Centre, Right, BottomLeft, Bottom, BottomRight)

// The share of the free room that lies to the left and below.
constexpr Vector2 ShareBefore(Alignment alignment) {
    return {float(int(alignment) % 3) / 2, 1 - float(int(alignment) / 3) / 2};
}

}  // namespace platform

#pragma once

#include <span>

#include "platform/base/Colour.h"

namespace platform {

// One of the colours of a gradient.
struct ColourKey {
    float time = 0;  // 0 to 1
    Colour colour;

    BOOST_DESCRIBE_CLASS(ColourKey, (), (time, colour), (), ())
};

// What lies there between the keys, which stand in the order of their times; white without any.
Colour ColourAt(std::span<const ColourKey> keys, float time);

}  // namespace platform

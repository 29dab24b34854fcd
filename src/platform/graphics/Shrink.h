#pragma once

#include <span>
#include <vector>

#include "platform/base/Colour.h"
#include "platform/base/Vectors.h"

namespace platform {

// The same picture with fewer pixels. Each of them mixes those that it takes the place of.
std::vector<Colour32> Shrink(std::span<const Colour32> pixels, Vector2Int size, Vector2Int newSize);

}  // namespace platform

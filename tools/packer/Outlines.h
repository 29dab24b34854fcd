#pragma once

#include <functional>
#include <vector>

#include "platform/base/Vectors.h"

namespace packer {

// The outer edges of what is solid in a picture, each a closed path of few corners, in pixels from the lower
// left. Holes are filled, and specks left out.
std::vector<std::vector<platform::Vector2>> FindOutlines(platform::Vector2Int size,
                                                         const std::function<bool(int x, int y)>& isSolid);

// The largest box that is solid all over, in the same pixels.
platform::Rect FindLargestBox(platform::Vector2Int size, const std::function<bool(int x, int y)>& isSolid);

}  // namespace packer

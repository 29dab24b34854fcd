#pragma once

#include <span>
#include <string>

#include "platform/base/Colour.h"
#include "platform/base/Vectors.h"

namespace platform {

// The bytes of a TGA file, not compressed. Row 0 of the pixels is at the bottom, as everywhere.
std::string WriteTga(std::span<const Colour32> pixels, Vector2Int size);

}  // namespace platform

#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>

#include "platform/graphics/PixelTexture.h"

namespace platform {

// The picture in the bytes of a PNG file. Throws a `FormatError`.
std::shared_ptr<PixelTexture> ReadPng(std::string_view file);

// The bytes of a PNG file. Row 0 of the pixels is at the bottom, as everywhere.
std::string WritePng(std::span<const Colour32> pixels, Vector2Int size);

}  // namespace platform

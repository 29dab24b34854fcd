#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "platform/graphics/PixelTexture.h"

namespace platform {

// The bytes of a packed picture: a line of JSON that describes it, then the result of `Pack` for its pixels
// as RGBA8, row 0 at the bottom. They are only looked at, and must outlive this.
class PackedPicture {
public:
    explicit PackedPicture(std::string_view bytes);  // throws a `FormatError` without a header

    std::string_view Header() const { return header; }

    // Throws a `FormatError` when the pixels are not exactly as many.
    std::shared_ptr<PixelTexture> MakeTexture(Vector2Int size, bool isReadable) const;

private:
    std::string_view header;
    std::string_view data;
};

}  // namespace platform

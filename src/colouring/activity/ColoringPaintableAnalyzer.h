#pragma once

#include <span>

#include "platform/base/Colour.h"

namespace Daubery::ColoringBook {

// What a child has painted on a page: its pixels, and the region of each.
class ColoringPaintableAnalyzer {
public:
    ColoringPaintableAnalyzer(std::span<const platform::Colour32> texturePixels,
                              std::span<const int> segments)
        : _texturePixels(texturePixels), _segments(segments) {}

    // Regions that are coloured to their last pixel; none when the regions are those of another page. White
    // does not count.
    int CalculateColoredSegmentsCount(int segmentCount) const;

    // Colours of a palette that are found just so.
    int GetUsedColorCount(std::span<const platform::Colour32> allowedColors) const;

private:
    std::span<const platform::Colour32> _texturePixels;
    std::span<const int> _segments;
};

}  // namespace Daubery::ColoringBook

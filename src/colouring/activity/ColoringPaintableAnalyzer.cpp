/*
 * Measures a painted page in two ways: regions without a gap, and palette colours that occur in
 * it.
 */
#include "colouring/activity/ColoringPaintableAnalyzer.h"

#include <set>

namespace Daubery::ColoringBook {

using platform::Colour32;

constexpr int nearlyWhite = 250;

// All three channels must reach 250 to pass for white: 249, 255, 255 is coloured, 250, 250, 250 is
// not.
static bool IsColoured(Colour32 pixel) {
    return pixel.a > 0 && (pixel.r < nearlyWhite || pixel.g < nearlyWhite || pixel.b < nearlyWhite);
}

int ColoringPaintableAnalyzer::CalculateColoredSegmentsCount(int segmentCount) const {
    if (_segments.size() != _texturePixels.size()) return 0;
    enum class Found : uint8_t { Nothing, Colour, Gap };
    std::vector<Found> found(size_t(segmentCount) + 1);
    for (size_t i = 0; i < _segments.size(); ++i) {
        // One gap settles a region for good. Slot 0 gathers the lines and is left out of the
        // count. Regions 0 1 1 2 with only the last pixel white give 1.
        Found& region = found[_segments[i]];
        if (region != Found::Gap) region = IsColoured(_texturePixels[i]) ? Found::Colour : Found::Gap;
    }
    return int(std::count(found.begin() + 1, found.end(), Found::Colour));
}

int ColoringPaintableAnalyzer::GetUsedColorCount(std::span<const Colour32> allowedColors) const {
    const auto key = [](Colour32 colour) { return colour.r << 16 | colour.g << 8 | colour.b; };
    std::set<int> wanted;
    for (const Colour32 colour : allowedColors) wanted.insert(key(colour));
    // Duplicates count once and white never: red, red, blue and white leave two colours to look
    // for.
    wanted.erase(key({255, 255, 255}));
    const size_t all = wanted.size();
    for (const Colour32 pixel : _texturePixels)
        if (pixel.a > 0) wanted.erase(key(pixel));
    return int(all - wanted.size());
}

}  // namespace Daubery::ColoringBook

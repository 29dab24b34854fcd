/*
 * Finds the two keys around a time and blends their colours; outside the keys the nearest one
 * holds.
 */
#include "platform/base/Gradient.h"

#include <algorithm>

#include "platform/base/Maths.h"

namespace platform {

Colour ColourAt(std::span<const ColourKey> keys, float time) {
    if (keys.empty()) return {};
    // The first key later than `time`. Of two keys at the same time the second counts from there
    // on, which gives a hard edge.
    const auto next = std::ranges::upper_bound(keys, time, {}, &ColourKey::time);
    if (next == keys.begin()) return next->colour;
    const ColourKey& before = *(next - 1);
    if (next == keys.end()) return before.colour;
    return Lerp(before.colour, next->colour, InverseLerp(before.time, next->time, time));
}

}  // namespace platform

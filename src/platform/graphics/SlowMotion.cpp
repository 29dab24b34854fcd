/*
 * Compares where a thing's corners belong with where they were last painted, and hands out the
 * painted ones while the two look the same. HoldBack runs for the things of a picture and
 * EndPicture after them, since it tells absent things by the flag that HoldBack sets.
 */
#include "platform/graphics/SlowMotion.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace platform {

static bool LooksTheSame(Vector2 a, Vector2 b) {
    constexpr float unseen = 0.5f;  // pixels
    return std::abs(a.x - b.x) < unseen && std::abs(a.y - b.y) < unseen;
}

std::span<const Vector2> SlowMotion::HoldBack(const void* thing, uint64_t look,
                                              std::vector<Vector2> corners) {
    const auto [found, isNewcomer] = things.try_emplace(thing);
    Thing& known = found->second;
    // Measured from what was painted, so small steps add up: 0.2 and 0.4 pixels are held back, 0.6
    // is painted.
    const bool isSlow = look == known.look && corners != known.wanted &&
                        std::ranges::equal(corners, known.shown, LooksTheSame);
    known.look = look;
    known.wanted = std::move(corners);
    known.isInPicture = true;
    hasNewcomer |= isNewcomer;
    if (isSlow && !allCatchUp) return known.shown;
    known.shown = known.wanted;
    return {};
}

void SlowMotion::EndPicture() {
    for (auto entry = things.begin(); entry != things.end();)
        entry = std::exchange(entry->second.isInPicture, false) ? std::next(entry) : things.erase(entry);
    allCatchUp = std::exchange(hasNewcomer, false);
}

}  // namespace platform

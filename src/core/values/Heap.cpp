/*
 * Picks a place from the wish and the spots left and right of each box in the heap, then sets the
 * height there.
 */
#include "core/values/Heap.h"

#include <algorithm>

namespace Olm_Core::Utils {

Box FindRoomInHeap(Box thing, std::span<const Box> heap, const Box& holder) {
    const Vector3 wish = thing.centre;
    const auto distance = [&](const Box& other) {  // at which enough of both is seen
        return (thing.extents.x + other.extents.x) / 2;
    };
    const auto heightAt = [&](float x) {
        float height = wish.y;
        // The small allowance keeps rounding from counting a box as covered when the place is
        // exactly at its distance.
        for (const Box& other : heap)
            if (std::abs(other.centre.x - x) < distance(other) - 0.01f)
                height = std::max(height, other.Max().y);
        return height;
    };
    std::vector<float> places = {wish.x};
    for (const Box& other : heap)
        for (const float side : {-1, 1}) {
            const float beside = other.centre.x + side * distance(other);
            if (std::abs(beside - holder.centre.x) <= holder.extents.x - thing.extents.x / 2)
                places.push_back(beside);
        }
    // Pairs compare height first and distance from the wish second, so a low place far off beats a
    // higher one nearby; the wish itself is always a candidate.
    thing.centre.x = *std::ranges::min_element(
        places, {}, [&](float x) { return std::pair(heightAt(x), std::abs(x - wish.x)); });
    constexpr float highest = 4;  // units above the wish: what grows on leaves the screen
    thing.centre.y = std::min(heightAt(thing.centre.x), wish.y + highest);
    return thing;
}

}  // namespace Olm_Core::Utils

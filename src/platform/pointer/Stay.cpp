/*
 * Tells a resting finger by how long it has kept near one place.
 */
#include "platform/pointer/Stay.h"

#include "platform/drawing/Screen.h"
#include "platform/runtime/Runtime.h"

namespace platform {

void Stay::Take(Vector2 newPlace, double time) {
    constexpr float trembling = 20;  // pixels of a screen 800 high
    // Small moves leave the place as it was, so they add up: at scale 1, steps of 8 pixels start
    // anew at the third, 24 away.
    if (Distance(place, newPlace) >= trembling * The<Screen>().Scale()) *this = {newPlace, time};
}

bool Stay::IsRest() const {
    constexpr double pause = 0.3;  // seconds
    return The<Clock>().RealNow() - since > pause;
}

}  // namespace platform

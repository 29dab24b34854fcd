/*
 * Plays queued states back, one change a frame. Down, up and down again before one frame fill
 * three: wentDown, wentUp, wentDown. States without a change, such as moves, are taken together
 * until a second change stops the loop and waits.
 */
#include "platform/pointer/Press.h"

namespace platform {

void Press::BeginFrame() {
    wentDown = wentUp = hasMoved = false;
    size_t taken = 0;
    for (; taken < coming.size(); ++taken) {
        const State& state = coming[taken];
        if (state.isDown != isHeld) {
            if (wentDown || wentUp) break;
            isHeld = state.isDown;
            (isHeld ? wentDown : wentUp) = true;
        }
        hasMoved |= !(position == state.position);
        position = state.position;
        pressure = state.pressure;
    }
    coming.erase(coming.begin(), coming.begin() + std::ptrdiff_t(taken));
}

void Press::Join(const Press& other) {
    isHeld |= other.isHeld;
    wentDown |= other.wentDown;
    wentUp |= other.wentUp;
}

}  // namespace platform

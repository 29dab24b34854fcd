/*
 * Counts time by frame or by physics step and asks for a hit when the interval is up; a preview is
 * asked for in every frame instead.
 */
#include "colouring/daubery/LxHitTimer.h"

namespace Daubery {

void LxHitTimer::OnUpdate() {
    if (preview) return SubmitHit(true);
    if (paintIn == PhaseType::EveryFrame) Wait(The<Clock>().Delta());
}

void LxHitTimer::OnPhysicsStep() {
    if (!preview && paintIn == PhaseType::EveryPhysicsStep) Wait(float(Clock::physicsStep));
}

// At most once, however much time has gone by.
void LxHitTimer::Wait(float seconds) {
    current += seconds;
    if (interval < 0 || current < interval) return;
    // 0.12 at an interval of 0.05 gives one hit and leaves 0.02; fmod by 0 would leave NaN.
    if (interval > 0) current = std::fmod(current, interval);
    SubmitHit(false);
}

void LxHitTimer::Show(Vector3 from, Vector3 to) const {
    if (line) line->SetPoints({from, to});
}

}  // namespace Daubery

#include "engines/sorting/BobAnimation.h"

PLATFORM_REGISTER(Fenn::Sorting::BobAnimation)

namespace Fenn::Sorting {

void BobAnimation::OnStart() {
    originalLocalPos = Place().LocalPosition();
    if (playOnStart) routineRef = StartRoutine(DelayedStart());
}

Routine BobAnimation::DelayedStart() {
    co_await Delay(The<Random>().Decimal(startDelayMin, startDelayMax));
    PlayAnim();
}

void BobAnimation::PlayAnim() {
    sequence.Kill();
    sequence =
        MoveTo(Place(), Along::Y, offsetPos,
               {.seconds = duration, .ease = ease, .rounds = endless, .backAndForth = true}, Space::Local);
}

void BobAnimation::StopAnim() {
    if (routineRef) routineRef->Stop();
    sequence.Kill();
    Place().SetLocalPosition(originalLocalPos);
}

}  // namespace Fenn::Sorting

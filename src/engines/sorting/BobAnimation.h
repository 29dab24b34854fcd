#pragma once

#include "platform/motion/Tween.h"

namespace Fenn::Sorting {

// Lets its object go up and down for ever.
class BobAnimation : public Behaviour {
public:
    void OnStart() override;
    void PlayAnim();
    void StopAnim();

private:
    Routine DelayedStart();

    bool playOnStart = false;
    float offsetPos = 0;      // the other end of its way, in its parent
    float duration = 0;       // seconds from one end to the other
    float startDelayMin = 0;  // seconds
    float startDelayMax = 0;
    Ease ease = Ease::Unset;

    Tween sequence;
    std::shared_ptr<RoutineRun> routineRef;
    Vector3 originalLocalPos;

    BOOST_DESCRIBE_CLASS(BobAnimation, (Behaviour), (PlayAnim, StopAnim), (),
                         (playOnStart, offsetPos, duration, startDelayMin, startDelayMax, ease))
};

}  // namespace Fenn::Sorting

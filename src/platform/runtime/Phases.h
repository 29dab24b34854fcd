#pragma once

#include <array>

#include "platform/base/Signal.h"

namespace platform {

// Places in the frame where the senses join in. Between them run the steps of the objects and the waiting
// tasks.
enum class Phase {
    Events,       // window, focus and pointer events, transfers; also while the app is paused
    PhysicsStep,  // after the callbacks and waits of each step; contacts are told here
    Tweens,
    Animators,
    CameraRigs,  // just before the last of the late updates
    Layout,
    Drawing,
};

class Phases {
public:
    Listeners<> At(Phase phase) { return Listeners(phases[size_t(phase)]); }

private:
    friend class Frame;
    void Raise(Phase phase) { phases[size_t(phase)].Raise(); }

    std::array<Signal<>, size_t(Phase::Drawing) + 1> phases;
};

}  // namespace platform

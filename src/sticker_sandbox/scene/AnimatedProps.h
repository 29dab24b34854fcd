#pragma once

#include "platform/motion/Animator.h"

namespace Fenn::Sandbox {

// Opens and closes: its animator has the bools "Open" and "Close".
class Drawer : public Behaviour {
public:
    void ToggleDrawer();

    void OnWake() override;

private:
    void DisableAnimations();

    bool ignoreFirstToggle = true;
    Ref<Animator> animator;
    bool open = false;
    bool ignore = false;

    BOOST_DESCRIBE_CLASS(Drawer, (Behaviour), (ToggleDrawer), (), (ignoreFirstToggle))
};

// Plays one trick after the other, and begins again.
class SequentialAnimationActivator : public Behaviour {
public:
    void OnInteract() { CycleState(); }

    void OnStart() override;

private:
    void CycleState();

    Ref<Animator> animator;
    std::vector<std::string> triggerNames;
    size_t currentIndex = 0;

    BOOST_DESCRIBE_CLASS(SequentialAnimationActivator, (Behaviour), (OnInteract), (),
                         (animator, triggerNames))
};

}  // namespace Fenn::Sandbox

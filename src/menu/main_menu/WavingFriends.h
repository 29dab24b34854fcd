#pragma once

#include "platform/motion/Animator.h"

namespace Varrow::Tindle::UI::MainMenu {

// All of them say hello, and from then on one after the other does something to be seen.
class WavingFriends : public Behaviour {
public:
    void OnEnable() override { StartRoutine(Greet()); }

private:
    Routine Greet();

    std::vector<Ref<Animator>> _friends;
    std::vector<std::string> _moves = {"Wave", "Hop"};
    float _pause = 2.5f;  // seconds from one to the next

    BOOST_DESCRIBE_CLASS(WavingFriends, (Behaviour), (), (), (_friends, _moves, _pause))
};

}  // namespace Varrow::Tindle::UI::MainMenu

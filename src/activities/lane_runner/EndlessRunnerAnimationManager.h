#pragma once

#include "platform/motion/Animator.h"

namespace Fenn::EndlessRunner {

// Lets somebody at the edge play along with the rounds, as the data connects them.
class EndlessRunnerAnimationManager : public Behaviour {
public:
    void RoundStarted(int itemID, int amount);
    void ItemCollected(int amount) { animator->SetInt("ItemCollectedCount", amount); }
    void RoundCompleted(int index);

private:
    Ref<Animator> animator;

    BOOST_DESCRIBE_CLASS(EndlessRunnerAnimationManager, (Behaviour),
                         (RoundStarted, ItemCollected, RoundCompleted), (), (animator))
};

}  // namespace Fenn::EndlessRunner

#include "activities/lane_runner/EndlessRunnerAnimationManager.h"

PLATFORM_REGISTER(Fenn::EndlessRunner::EndlessRunnerAnimationManager)

namespace Fenn::EndlessRunner {

void EndlessRunnerAnimationManager::RoundStarted(int itemID, int amount) {
    animator->SetInt("ItemTypeIntro", itemID);
    animator->SetInt("ItemAmountIntro", amount);
    animator->SetTrigger("Intro");
}

void EndlessRunnerAnimationManager::RoundCompleted(int index) {
    animator->SetTrigger("Outro");
    animator->SetInt("ItemOutro", index);
}

}  // namespace Fenn::EndlessRunner

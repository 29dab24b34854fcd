#include "activities/puzzle/PuzzlePayoff.h"

#include "platform/motion/ClipPlayer.h"

PLATFORM_REGISTER(Fenn::PuzzleManager::PuzzlePayoff)

namespace Fenn::PuzzleManager {

void PuzzlePayoff::StartPayoffAnimation(const Puzzle& puzzle) {
    for (const auto& player : puzzle.Object().FindAllBelow<ClipPlayer>()) player->Play(payoffAnimationName);
}

}  // namespace Fenn::PuzzleManager

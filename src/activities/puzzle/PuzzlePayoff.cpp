#include "activities/puzzle/PuzzlePayoff.h"

#include "platform/motion/ClipPlayer.h"

PLATFORM_REGISTER(Fenn::PuzzleManager::PuzzlePayoff)

namespace Fenn::PuzzleManager {

Task<> PuzzlePayoff::PlayPayoffAnimation(Ref<Puzzle> puzzle) {
    float seconds = 0;  // until all that plays has ended
    for (const Ref<ClipPlayer>& player : puzzle->Object().FindAllBelow<ClipPlayer>()) {
        const auto clip = player->FindClip(payoffAnimationName);
        if (!clip) continue;
        if (takesTurns) {
            co_await Delay(seconds, Lifetime());
            co_await audioManager->WaitForSilence(Lifetime());
            seconds = 0;
        }
        player->Play(payoffAnimationName);
        seconds = std::max(seconds, clip->Length());
    }
    co_await Delay(seconds, Lifetime());
}

}  // namespace Fenn::PuzzleManager

/*
 * Shows the payoff of a finished letter with its particles and sound, and hides it again together
 * with the paths.
 */
#include "activities/letters/TraceLetter.h"

PLATFORM_REGISTER(Varrow::Tindle::Tracing::Letter::TraceLetter)
PLATFORM_REGISTER(Varrow::Tindle::Tracing::Letter::TracingMaskToggle)

namespace Varrow::Tindle::Tracing::Letter {

void TraceLetter::Hide() {
    TracePaths::Hide();
    payoff->SetActive(false);
}

void TraceLetter::RevealPayoff() {
    payoff->SetActive(true);
    particles->Play();
    soundPlayer->Play();
}

}  // namespace Varrow::Tindle::Tracing::Letter

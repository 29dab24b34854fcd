/*
 * Moves a figure up and down and switches on the hat for the traced shape. The calls go in the
 * order PrepareHat, Show, Hide, and all three share one tween.
 */
#include "activities/mirror/TeoHatPayoff.h"

PLATFORM_REGISTER(Varrow::Tindle::Tracing::BathTime::TeoHatPayoff)

namespace Varrow::Tindle::Tracing::BathTime {

void TeoHatPayoff::OnWake() {
    for (const TeoHat& hat : hatPayoffs) hat.hatObject->SetActive(false);
}

void TeoHatPayoff::PrepareHat(const std::string& id) {
    if (currentHat) currentHat->hatObject->SetActive(false);
    const auto found =
        std::ranges::find_if(hatPayoffs, [&](const TeoHat& hat) { return EqualIgnoringCase(hat.id, id); });
    // The earlier hat is switched off by now but stays current, so Show brings it back.
    if (found == hatPayoffs.end()) return;
    // Points into hatPayoffs, so that list must not change afterwards.
    currentHat = &*found;
    MoveToHeight(currentHat->startingPosition, showDuration, Ease::OutBack);
}

void TeoHatPayoff::Show() {
    if (!currentHat) return;
    currentHat->hatObject->SetActive(true);
    MoveToHeight(currentHat->payoffPosition, showDuration, Ease::Unset);
}

void TeoHatPayoff::Hide() { MoveToHeight(hidePosition, hideDuration, Ease::InBack); }

void TeoHatPayoff::MoveToHeight(float height, float seconds, Ease ease) {
    // Otherwise an unfinished move would pull at the same height as the new one.
    move.Kill();
    move = MoveTo(Place(), Along::Y, height, {.seconds = seconds, .ease = ease});
}

}  // namespace Varrow::Tindle::Tracing::BathTime

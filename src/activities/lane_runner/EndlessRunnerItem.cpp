/*
 * Readies an item for play and flies it off once it is collected. OnWake notes the scale that
 * ResetForGameplay restores, since PlayCollectionAnim changes the scale and switches the collider
 * off; a used item must pass through the reset before it runs again.
 */
#include "activities/lane_runner/EndlessRunnerItem.h"

PLATFORM_REGISTER(Fenn::EndlessRunner::EndlessRunnerItem)

namespace Fenn::EndlessRunner {

void EndlessRunnerItem::OnWake() {
    circleCollider = Object().Find<CircleCollider>();
    initialScale = Place().LocalScale();
}

void EndlessRunnerItem::ResetForGameplay(Vector3 spawnPosition) {
    circleCollider->SetEnabled(true);
    Place().SetLocalScale(initialScale);
    Place().SetPosition(spawnPosition);
    Object().SetActive(true);
}

Task<> EndlessRunnerItem::PlayCollectionAnim() {
    if (particleEffect) particleEffect->Play();
    // Off before the flight, so that nothing meets the item on its way.
    circleCollider->SetEnabled(false);
    const auto& [place, scale, seconds, ease] = itemAnimation;
    const TweenPlan plan = {.seconds = seconds, .ease = ease};
    sequence = Sequence(*this).Append(MoveTo(Place(), place, plan)).Join(ScaleTo(Place(), scale, plan));
    return sequence.Ended();
}

}  // namespace Fenn::EndlessRunner

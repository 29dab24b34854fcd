/*
 * Runs the mirror activity as a loop: a shape is traced in the steam, the mirror clears to show
 * the hat, steam rises again and the next shape is selected. Play leads in once with the intro and
 * the first steam. From then on ShapeCompleted ends each round by calling SelectNextShape.
 */
#include "activities/mirror/BathTimeTracingManager.h"

PLATFORM_REGISTER(Varrow::Tindle::Tracing::BathTime::BathTimeTracingManager)

namespace Varrow::Tindle::Tracing::BathTime {

void BathTimeTracingManager::OnStart() {
    Prepare(shapes);
    Detach(Play());
}

Task<> BathTimeTracingManager::Play() {
    co_await audioManager->Initialise();
    loadingScreen->Hide();
    co_await audioManager->PlayIntro(Lifetime());
    co_await fogMirror->FogUp(FogUpTime);
    co_await audioManager->PlayIntroPrompt(Lifetime());
    co_await Delay(introShapeSelectionDelay, Lifetime());
    SelectNextShape();
}

void BathTimeTracingManager::SelectNextShape() {
    // With an empty list at() throws here, before the modulo below could divide by zero. With 3
    // shapes the index runs 0, 1, 2, 0.
    currentShape = shapes.at(nextShapeIndex);
    nextShapeIndex = (nextShapeIndex + 1) % shapes.size();
    StartPaths(currentShape);
    hatPayoff->PrepareHat(currentShape->Key);
    audioManager->ShapePicked(currentShape->Key);
    inactivityHandler->Start();
    activityEndEvent.emplace();
    activityEndEvent->Name = currentShape->Key;
}

Task<> BathTimeTracingManager::ShapeCompleted() {
    EndRound();
    // Comes before the waits, so a finished round is reported even if the object is disabled
    // during the payoff.
    ReportOnce(activityEndEvent);
    currentShape->RevealPayoff();
    hatPayoff->Show();
    co_await fogMirror->ClearUp(ClearUpTime);
    // The traced paths go only when the steam has cleared, and before new steam rises.
    currentShape->Hide();
    ResetMask();
    co_await audioManager->ShapeCompletedVO(currentShape->Key);
    co_await Delay(payoffHideDelay, Lifetime());
    hatPayoff->Hide();
    co_await fogMirror->FogUp(FogUpTime);
    co_await Delay(shapeResetDelay, Lifetime());
    SelectNextShape();
}

Task<> BathTimeTracingManager::PlayInactivity() {
    return ShapePartiallyComplete() ? audioManager->PlayPartialCompletionInactivityClip()
                                    : audioManager->PlayStartInactivityClip();
}

}  // namespace Varrow::Tindle::Tracing::BathTime

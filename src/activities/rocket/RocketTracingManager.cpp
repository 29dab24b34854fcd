#include "activities/rocket/RocketTracingManager.h"

PLATFORM_REGISTER(Varrow::Tindle::Tracing::Rocket::RocketTracingManager)

namespace Varrow::Tindle::Tracing::Rocket {

void RocketTracingManager::OnEnable() {
    HearWhileEnabled(rocketLaunchController->LaunchCompleteEvent(), &RocketTracingManager::LaunchComplete);
}

void RocketTracingManager::OnStart() {
    Prepare(shapes);
    launchView->SetActive(false);
    tracingView->SetActive(true);
    gameRocket->Object().SetActive(false);
    Detach(Play());
}

Task<> RocketTracingManager::Play() {
    co_await audioManager->Initialise();
    loadingScreen->Hide();
    gameRocket->Object().SetActive(true);
    co_await audioManager->PlayIntro();
    SelectNextShape();
}

void RocketTracingManager::SelectNextShape() {
    currentShape = shapes.at(nextShapeIndex);
    nextShapeIndex = (nextShapeIndex + 1) % shapes.size();
    StartPaths(currentShape);
    Detach(audioManager->NameShape(currentShape->Key, Lifetime()));
    inactivityHandler->Start();
    activityEndEvent.emplace();
    activityEndEvent->Name = currentShape->Object().Name();
}

Task<> RocketTracingManager::ShapeCompleted() {
    EndRound();
    ReportOnce(activityEndEvent);
    co_await Delay(shapeCompletedPayoffDelay, Lifetime());
    currentShape->RevealPayoff();
    co_await audioManager->ShapeCompleted(currentShape->Key);
    co_await Delay(shapeResetDelay, Lifetime());
    ResetMask();
    currentShape->Hide();
    const bool wasLastShape = nextShapeIndex == 0;
    wasLastShape ? InitLaunch() : SelectNextShape();
}

void RocketTracingManager::InitLaunch() {
    launchView->SetActive(true);
    tracingView->SetActive(false);
    gameRocket->Object().SetActive(false);
}

void RocketTracingManager::LaunchComplete() {
    launchView->SetActive(false);
    tracingView->SetActive(true);
    gameRocket->CycleSelection();
    payoffRocket->CycleSelection();
    gameRocket->Object().SetActive(true);
    SelectNextShape();
}

Task<> RocketTracingManager::PlayInactivity() {
    return ShapePartiallyComplete() ? audioManager->PlayPartialCompletionInactivity()
                                    : audioManager->PlayStartInactivity();
}

}  // namespace Varrow::Tindle::Tracing::Rocket

#include "activities/sled_hill/TobogganGameManager.h"

#include "backend/analytics/ThemeViewEvent.h"
#include "core/app/ActivityRoundCompletedSignal.h"
#include "core/drawing/CameraExtensions.h"
#include "platform/tasks/Waits.h"

PLATFORM_REGISTER(Varrow::Tindle::Toboggan::TobogganGameManager)

namespace Varrow::Tindle::Toboggan {

void TobogganGameManager::OnWake() {
    const float finish = tobogganFinishPoint
                             ? tobogganFinishPoint->Position().x
                             : Fenn::Foundation::Camera::CameraExtensions::XBounds(*Camera::Main()).second;
    for (const auto& toboggan : toboggans) {
        toboggan->Object().SetActive(false);
        toboggan->Setup(tobogganStartedPoint->Position().x, finish);
    }
    autoLaunchTimer.emplace([this] { return currentToboggan && currentToboggan->Interacting(); },
                            [this] { currentToboggan->AutoLaunch(); }, autoLaunchSledTime);
    roundResetTimer.emplace([] { return false; }, [this] { Detach(RoundComplete()); }, roundResetTime);
    tobogganPushInactivity = std::make_shared<Fenn::Utils::Inactivity::ActionBasedInactivityHandler>(
        [this] { return !isArmed; }, [this] { return audioManager->PlayTobogganInteractAsync(Lifetime()); },
        sledInteractionTimeOutPrompt);
}

void TobogganGameManager::OnEnable() {
    HearWhileEnabled(slopeManager->OnPlacementCompleted(), &TobogganGameManager::PlacementCompleted);
}

void TobogganGameManager::OnUpdate() {
    const float delta = The<Clock>().Delta();
    autoLaunchTimer->Tick(delta);
    roundResetTimer->Tick(delta);
    tobogganPushInactivity->Tick(delta);
}

void TobogganGameManager::StopTimers() {
    roundResetTimer->Stop();
    autoLaunchTimer->Stop();
    tobogganPushInactivity->Stop();
}

Task<> TobogganGameManager::Play() {
    const CancellationToken lifetime = Lifetime();
    co_await audioManager->Initialisation();
    loadingScreen->Hide();
    co_await Delay(postIntroDelay, lifetime);
    SelectToboggan();
    co_await audioManager->PlayIntro();
    slopeManager->SetEnabled(true);
    co_await audioManager->PlaySlopeSelectionPrompt(lifetime);
}

// Another one than last time, if there is any.
void TobogganGameManager::SelectToboggan() {
    std::vector<Ref<Toboggan>> others = toboggans;
    std::erase(others, currentToboggan);
    const auto& choice = others.empty() ? toboggans : others;
    currentToboggan = choice.at(The<Random>().Whole(0, int(choice.size())));
    currentToboggan->Object().SetActive(false);  // the only one there is begins anew
    currentToboggan->Object().SetActive(true);
    currentToboggan->OnPassedStartingPoint().Add(this, &TobogganGameManager::OnTobogganLaunched);
    currentToboggan->OnPassedFinishingPoint().Add(this, &TobogganGameManager::OnTobogganCompletedRun);
    currentToboggan->OnStoppedShort().Add(this, &TobogganGameManager::OnTobogganStoppedShort);
}

Task<> TobogganGameManager::ActivateToboggan() {
    boomGate->BoomGateDown();
    slopeManager->SetEnabled(false);
    currentToboggan->Activate();
    isArmed = true;
    OnArmed.Raise();
    co_await audioManager->PlayTobogganInteractAsync(Lifetime());
    if (!isArmed) co_return;
    autoLaunchTimer->Start();
    tobogganPushInactivity->Start();
}

void TobogganGameManager::OnTobogganLaunched() {
    isArmed = false;
    OnLaunched.Raise();
    roundResetTimer->Start();
    autoLaunchTimer->Stop();
    tobogganPushInactivity->Stop();
}

Task<> TobogganGameManager::RoundComplete() {
    const CancellationToken lifetime = Lifetime();
    signalBus->Fire<Fenn::Foundation::Signals::ActivityRoundCompletedSignal>();
    using enum Fenn::Analytic::ThemeViewEvent;
    Detach(Fenn::Analytic::SendEndEvent(
        analyticServiceFactory,
        Fenn::Analytic::PhysicsEndEvent{Fenn::Analytic::ThemeViewEventExtension::Value(HOLIDAY)}));
    StopTimers();
    currentToboggan->OnPassedStartingPoint().Remove(this, &TobogganGameManager::OnTobogganLaunched);
    currentToboggan->OnPassedFinishingPoint().Remove(this, &TobogganGameManager::OnTobogganCompletedRun);
    currentToboggan->OnStoppedShort().Remove(this, &TobogganGameManager::OnTobogganStoppedShort);

    OnArrived.Raise();
    const Task<> praise = audioManager->PlayTobogganRunCompleted(lifetime);
    co_await Delay(cheerDuration, lifetime);
    co_await praise;
    const Ref<Toboggan> arrived = currentToboggan;
    SelectToboggan();
    co_await Delay(turnDuration, lifetime);
    if (arrived != currentToboggan) arrived->Object().SetActive(false);
    boomGate->BoomGateUp();
    slopeManager->SetEnabled(true);
}

}  // namespace Varrow::Tindle::Toboggan

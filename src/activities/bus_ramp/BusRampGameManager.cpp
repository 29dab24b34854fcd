#include "activities/bus_ramp/BusRampGameManager.h"

#include "core/app/ActivityRoundCompletedSignal.h"
#include "platform/tasks/Waits.h"

PLATFORM_REGISTER(Varrow::Tindle::BusRamp::BusRampGameManager)

namespace Varrow::Tindle::BusRamp {

void BusRampGameManager::OnStart() {
    Detach(busRampAudioManager->Initialisation(Lifetime()));
    busInput->SetEnabled(false);
    wheelInput->SetEnabled(false);
    Hear(busInput->BusLaunched(), &BusRampGameManager::OnBusLaunched);
    Hear(wheelInput->WheelsPicked(), &BusRampGameManager::OnWheelsPicked);
    Hear(wheelInput->WheelSelected(), &BusRampGameManager::OnWheelsSelected);
    gameCamera = Camera::Main();
    animator->SetTrigger("PlayWave");
    ResetGame();
}

Task<> BusRampGameManager::SetTable() {
    const CancellationToken lifetime = Lifetime();
    ShowBus();
    co_await Delay(1.9, lifetime, TimeKind::Real);  // just before the camera arrives
    wheelChoices->Show();
    wheelInput->SetEnabled(true);
    bus->Reset(false);
    GameRestarted.Raise();
}

void BusRampGameManager::ShowBus() {
    rideAlong->SetEnabled(false);
    const TweenPlan plan = {.seconds = 2, .ease = Ease::InOutSine};
    ZoomTo(*gameCamera, closeUpBus.size, plan);
    MoveTo(gameCamera->Place(), closeUpBus.position, plan);
}

void BusRampGameManager::OnWheelsPicked(WheelShape shape) {
    bus->SetWheels(shape);
    busInput->SetWheels(shape);
    wheelChoices->Hide();
    WheelsPlaced.Raise(shape);
    wheelInput->SetEnabled(false);
    busInput->SetEnabled(true);
    autoLaunch = StartRoutine(TimeoutAndAutoLaunch());
}

Routine BusRampGameManager::TimeoutAndAutoLaunch() {
    co_await Delay(5);
    BusTapTimedOut.Raise();
    co_await Delay(5);
    OnBusLaunched(0);
}

void BusRampGameManager::OnBusLaunched(float velocity) {
    animator->SetTrigger("PlayPush");
    busInput->SetEnabled(false);
    autoLaunch->Stop();
    bus->LaunchBus(velocity);
    BusLaunched.Raise(bus->CurrentWheels());
    rideAlong->SetEnabled(true);
    ride = {bus->Place().Position().x, The<Clock>().Now()};
}

void BusRampGameManager::OnUpdate() {
    if (!ride) return;
    constexpr double patience = 4;  // seconds without any progress
    const float x = bus->Place().Position().x;
    if (x > rampEnd) return Detach(EndRound());
    if (x > ride->x) {
        ride = {x, The<Clock>().Now()};
    } else if (The<Clock>().Now() - ride->time > patience) {
        ride.reset();
        busRampAudioManager->FadeOutWheels();
        ResetGame();
    }
}

Task<> BusRampGameManager::EndRound() {
    const CancellationToken lifetime = Lifetime();
    ride.reset();
    signalBus->Fire<Fenn::Foundation::Signals::ActivityRoundCompletedSignal>();
    const Fenn::Analytic::PhysicsEndEvent record = {
        .Theme = Fenn::Analytic::ThemeViewEventExtension::Value(theme)};
    Detach(Fenn::Analytic::SendEndEvent(analyticServiceFactory, record));
    GameRestart.Raise(The<Random>().Whole(0, restartAudioClipCount));
    animator->SetTrigger("PlayWoo");
    co_await Delay(cheerDuration, lifetime);
    co_await busRampAudioManager->WaitForSilence(lifetime);
    ResetGame();
}

}  // namespace Varrow::Tindle::BusRamp

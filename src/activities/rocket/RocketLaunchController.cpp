#include "activities/rocket/RocketLaunchController.h"

PLATFORM_REGISTER(Varrow::Tindle::Tracing::Rocket::RocketLaunchController)

namespace Varrow::Tindle::Tracing::Rocket {

constexpr AnimatorId LaunchTrigger = "Launch";

void RocketLaunchController::OnWake() {
    inactivityHandler = std::make_shared<Fenn::Utils::Inactivity::ActionBasedInactivityHandler>(
        [this] { return launchInitiated; }, [this] { return audioManager->LaunchIdleVO(); },
        inactivityTimeout);
}

void RocketLaunchController::OnEnable() {
    launchInitiated = false;
    stopLaunchCountDownSource = CancellationSource();
    Detach(audioManager->LaunchIdleVO());
    inactivityHandler->Start();
    launchButtonAnimation->Play();
    Detach(AutoLaunch());
}

Task<> RocketLaunchController::AutoLaunch() {
    try {
        co_await Delay(autoLaunchDelay, stopLaunchCountDownSource.Token());
    } catch (const OperationCancelled&) {
        if (!launchInitiated || Lifetime().IsCancelled()) co_return;  // the child has left
    }
    launchButtonAnimation->Play(launch);
    Launch();
}

void RocketLaunchController::Launch() {
    if (std::exchange(launchInitiated, true)) return;
    inactivityHandler->Stop();
    stopLaunchCountDownSource.Cancel();
    soundPlayer->Play();
    audioManager->Launch();
    rocket->SetTrigger(LaunchTrigger);
}

Task<> RocketLaunchController::ReturnAfterLaunch() {
    co_await Delay(postLaunchResetDelay, Lifetime());
    co_await audioManager->WaitForSilence(Lifetime());
    launchComplete.Raise();
}

}  // namespace Varrow::Tindle::Tracing::Rocket

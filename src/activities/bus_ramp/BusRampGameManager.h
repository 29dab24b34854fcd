#pragma once

#include "activities/bus_ramp/BusInputManager.h"
#include "activities/bus_ramp/BusRampAudioManager.h"
#include "activities/bus_ramp/WheelChoices.h"
#include "activities/scene_kit/RideAlong.h"
#include "backend/analytics/SendEndEvent.h"
#include "backend/analytics/ThemeViewEvent.h"
#include "platform/services/SignalBus.h"

namespace Varrow::Tindle::BusRamp {

// A bus gets wheels, is pushed, and rolls down the ramp as well as it can; then it is back on its table.
class BusRampGameManager : public Behaviour {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    void ResetGame() { Detach(SetTable()); }
    Task<> SetTable();
    void ShowBus();

    void OnWheelsPicked(WheelShape shape);
    void OnWheelsSelected(WheelShape shape) { WheelsSelected.Raise(shape); }
    void OnBusLaunched(float velocity);
    Routine TimeoutAndAutoLaunch();
    Task<> EndRound();

    SceneEvent<int> GameRestart;  // which of the cheers
    SceneEvent<> GameRestarted;
    SceneEvent<> BusTapTimedOut;
    SceneEvent<WheelShape> WheelsPlaced;
    SceneEvent<WheelShape> BusLaunched;
    SceneEvent<WheelShape> WheelsSelected;
    int restartAudioClipCount = 0;
    Ref<Bus> bus;
    Ref<WheelChoices> wheelChoices;
    Ref<BusInputManager> busInput;
    Ref<WheelInputManager> wheelInput;
    Ref<BusRampAudioManager> busRampAudioManager;
    CameraState closeUpBus;
    Ref<RideAlong> rideAlong;
    float rampEnd = 26;       // x in the world
    float cheerDuration = 2;  // seconds that the camera stays there
    Ref<Animator> animator;
    Fenn::Analytic::ThemeViewEvent theme = Fenn::Analytic::ThemeViewEvent::WHEELS;
    Service<SignalBus> signalBus;
    Service<Fenn::Analytic::IAnalyticServiceFactory> analyticServiceFactory;

    // How far a bus has come, and when it was there first.
    struct Ride {
        float x;
        double time;
    };

    Ref<Camera> gameCamera;
    std::shared_ptr<RoutineRun> autoLaunch;
    std::optional<Ride> ride;  // from the launch to the end of the ramp

    BOOST_DESCRIBE_CLASS(BusRampGameManager, (Behaviour), (), (),
                         (GameRestart, GameRestarted, BusTapTimedOut, WheelsPlaced, BusLaunched,
                          WheelsSelected, restartAudioClipCount, bus, wheelChoices, busInput, wheelInput,
                          busRampAudioManager, closeUpBus, rideAlong, rampEnd, cheerDuration, animator, theme,
                          signalBus, analyticServiceFactory))
};

}  // namespace Varrow::Tindle::BusRamp

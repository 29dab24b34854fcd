#pragma once

#include "activities/sled_hill/BoomGate.h"
#include "activities/sled_hill/SlopeManager.h"
#include "activities/sled_hill/Toboggan.h"
#include "app/loading/SceneLoader.h"
#include "backend/analytics/SendEndEvent.h"
#include "platform/services/SignalBus.h"
#include "presentation/utils/ActionTimer.h"

namespace Varrow::Tindle::Toboggan {

// Round after round, a child builds a track and sends a sled down.
class TobogganGameManager : public Behaviour {
public:
    void OnWake() override;
    void OnEnable() override;
    void OnStart() override { Detach(Play()); }
    void OnUpdate() override;
    void OnDisable() override { StopTimers(); }

private:
    Task<> Play();
    void SelectToboggan();
    void PlacementCompleted() { Detach(ActivateToboggan()); }
    Task<> ActivateToboggan();
    void OnTobogganLaunched();
    void OnTobogganStoppedShort() { autoLaunchTimer->Start(); }
    void OnTobogganCompletedRun() { Detach(RoundComplete()); }
    Task<> RoundComplete();
    void StopTimers();

    Ref<SlopeManager> slopeManager;
    Ref<TobogganGameAudioManager> audioManager;
    float postIntroDelay = 1;  // seconds before the first sled appears
    Ref<BoomGate> boomGate;
    float sledInteractionTimeOutPrompt = 5;  // seconds from one request to push the sled to the next
    float autoLaunchSledTime = 15;           // seconds until an untouched sled sets off by itself
    Ref<Transform> tobogganStartedPoint;
    Ref<Transform> tobogganFinishPoint;  // or the right edge of the view
    SceneEvent<> OnArmed;                // it waits for a push
    SceneEvent<> OnLaunched;             // over the start line
    SceneEvent<> OnArrived;
    float cheerDuration = 2;    // seconds that the friends have for it, at least
    float turnDuration = 0.4f;  // seconds until the camera, on its way to the next sled, has lost sight of it
    float roundResetTime = 10;  // seconds that a run may take
    std::vector<Ref<Toboggan>> toboggans;
    Service<SignalBus> signalBus;
    Service<Fenn::SceneManagement::LoadingScreen> loadingScreen;
    Service<Fenn::Analytic::IAnalyticServiceFactory> analyticServiceFactory;

    Ref<Toboggan> currentToboggan;
    bool isArmed = false;  // it waits for a push
    std::optional<Fenn::Utils::Timers::ActionTimer> autoLaunchTimer, roundResetTimer;
    std::shared_ptr<Fenn::Utils::Inactivity::ActionBasedInactivityHandler> tobogganPushInactivity;

    BOOST_DESCRIBE_CLASS(TobogganGameManager, (Behaviour), (), (),
                         (slopeManager, audioManager, postIntroDelay, boomGate, sledInteractionTimeOutPrompt,
                          autoLaunchSledTime, tobogganStartedPoint, tobogganFinishPoint, OnArmed, OnLaunched,
                          OnArrived, cheerDuration, turnDuration, roundResetTime, toboggans, signalBus,
                          loadingScreen, analyticServiceFactory))
};

}  // namespace Varrow::Tindle::Toboggan

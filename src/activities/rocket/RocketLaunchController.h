#pragma once

#include "activities/rocket/RocketTracingAudioManager.h"
#include "presentation/audio_manager/AnimationPlayer.h"
#include "presentation/audio_manager/SoundPlayer.h"
#include "presentation/utils/ActionBasedInactivityHandler.h"

namespace Varrow::Tindle::Tracing::Rocket {

// A rocket on its pad, which waits for a tap on the button and launches by itself in the end. It stands on
// the object of the rocket's animator, whose clips call it.
class RocketLaunchController : public Behaviour {
public:
    void OnWake() override;
    void OnEnable() override;
    void OnUpdate() override { inactivityHandler->Tick(The<Clock>().Delta()); }
    void OnDisable() override { stopLaunchCountDownSource.Cancel(); }

    void Launch();  // once each time it is switched on
    Listeners<> LaunchCompleteEvent() { return Listeners(launchComplete); }

    void AnimateJetStream(const std::string& trigger) { jetStream->SetTrigger(trigger); }
    void LaunchAnimationComplete() { Detach(ReturnAfterLaunch()); }

private:
    Task<> AutoLaunch();
    Task<> ReturnAfterLaunch();

    float autoLaunchDelay = 10;      // seconds
    float postLaunchResetDelay = 2;  // seconds
    float inactivityTimeout = 5;     // seconds
    Ref<Fenn::Animation::Runtime::AnimationPlayer> launchButtonAnimation;
    std::shared_ptr<AnimationClip> launch;  // of the button
    Ref<Animator> rocket;
    Ref<Animator> jetStream;
    Ref<SoundPlayer> soundPlayer;
    Ref<RocketTracingAudioManager> audioManager;

    bool launchInitiated = false;
    CancellationSource stopLaunchCountDownSource;
    std::shared_ptr<Fenn::Utils::Inactivity::ActionBasedInactivityHandler> inactivityHandler;
    Signal<> launchComplete;

    BOOST_DESCRIBE_CLASS(RocketLaunchController, (Behaviour),
                         (Launch, AnimateJetStream, LaunchAnimationComplete), (),
                         (autoLaunchDelay, postLaunchResetDelay, inactivityTimeout, launchButtonAnimation,
                          launch, rocket, jetStream, soundPlayer, audioManager))
};

}  // namespace Varrow::Tindle::Tracing::Rocket

#pragma once

#include "platform/motion/Animator.h"
#include "sticker_sandbox/wagons/WagonSticker.h"

namespace Varrow::Tindle {

// A rider: blinks, waves now and then while its wagon stands, and answers to what emitters tell.
class WagonCharacterAnimator : public Behaviour {
public:
    struct SoundEvent {
        std::string eventId;
        std::shared_ptr<AudioClip> clip;

        BOOST_DESCRIBE_CLASS(SoundEvent, (), (eventId, clip), (), ())
    };

    void PlaySound(int index);  // for the events of its clips

    void OnWake() override;
    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override;

private:
    using Sticker = Fenn::Sandbox::Stickers::Sticker;

    void RandomizeAnimationsStart();
    void StartBlinking();
    void Blink();
    Routine ActNowAndThen();
    void OnEvent(const std::string& id, Sticker& source);

    std::string blinkTriggerName = "Blink";
    int blinkLayerIndex = 1;
    float blinkIntervalMin = 1;  // seconds
    float blinkIntervalMax = 4;
    float blinkDuration = 1;  // seconds for which the layer counts
    std::string actionTriggerName = "Wave";
    float actionIntervalMin = 4;
    float actionIntervalMax = 7;
    float idleDelay = 0;  // seconds until it moves at full speed
    bool listenToEvents = true;
    std::vector<SoundEvent> soundEvents;

    Ref<Animator> _animator;
    Ref<WagonSticker> _wagon;
    Ref<AudioSource> _audioSource;
    Tween _idleTweener;
    Tween _blinkTweener;
    std::shared_ptr<RoutineRun> _actionRoutine;

    BOOST_DESCRIBE_CLASS(WagonCharacterAnimator, (Behaviour), (PlaySound), (),
                         (blinkTriggerName, blinkLayerIndex, blinkIntervalMin, blinkIntervalMax,
                          blinkDuration, actionTriggerName, actionIntervalMin, actionIntervalMax, idleDelay,
                          listenToEvents, soundEvents))
};

}  // namespace Varrow::Tindle

/*
 * Drives a rider's animator from three independent sources: a blink cycle of tweens, a routine
 * that fires the action trigger at random intervals, and the events of all emitters. The blink
 * cycle keeps itself going, as StartBlinking() and Blink() each schedule the other. The action
 * routine instead follows the component being switched on and off. Without an animator the
 * component switches itself off.
 */
#include "sticker_sandbox/wagons/WagonCharacterAnimator.h"

#include "platform/motion/Sequence.h"
#include "sticker_sandbox/wagons/AnimationEventEmitter.h"

PLATFORM_REGISTER(Varrow::Tindle::WagonCharacterAnimator::SoundEvent)
PLATFORM_REGISTER(Varrow::Tindle::WagonCharacterAnimator)

namespace Varrow::Tindle {

void WagonCharacterAnimator::OnWake() {
    _animator = Object().FindBelow<Animator>();
    _audioSource = Object().FindBelow<AudioSource>();
    _wagon = Object().FindAbove<WagonSticker>();
    if (!_animator) SetEnabled(false);
}

void WagonCharacterAnimator::OnEnable() { _actionRoutine = StartRoutine(ActNowAndThen()); }

void WagonCharacterAnimator::OnDisable() {
    if (_actionRoutine) _actionRoutine->Stop();
}

void WagonCharacterAnimator::OnStart() {
    if (!_animator) return;
    RandomizeAnimationsStart();
    StartBlinking();
    Hear(AnimationEventEmitter::OnEvent(), &WagonCharacterAnimator::OnEvent);
}

// Riders with different delays do not move in step.
void WagonCharacterAnimator::RandomizeAnimationsStart() {
    _idleTweener.Kill();
    _animator->SetSpeed(0.2f);
    // With an idleDelay of 2 the speed climbs from 0.2 to 1 over two seconds.
    _idleTweener = TweenValue(*_animator, _animator->Speed(), 1.0f,
                              [animator = _animator](float speed) { animator->SetSpeed(speed); },
                              {.seconds = idleDelay});
}

void WagonCharacterAnimator::StartBlinking() {
    if (!_animator) return;
    _animator->SetLayerWeight(blinkLayerIndex, 0);
    _blinkTweener.Kill();
    // With the default values the layer rests for 1 to 4 seconds and then counts for 1, so blinks
    // start 2 to 5 seconds apart.
    _blinkTweener = Sequence(*this)
                        .AppendInterval(The<Random>().Decimal(blinkIntervalMin, blinkIntervalMax))
                        .AppendCall([this] { Blink(); });
}

void WagonCharacterAnimator::Blink() {
    if (!_animator) return;
    _animator->SetLayerWeight(blinkLayerIndex, 1);
    _animator->SetTrigger(blinkTriggerName);
    _blinkTweener.Kill();
    _blinkTweener = Sequence(*this).AppendInterval(blinkDuration).AppendCall([this] { StartBlinking(); });
}

Routine WagonCharacterAnimator::ActNowAndThen() {
    while (_animator) {
        co_await Delay(The<Random>().Decimal(actionIntervalMin, actionIntervalMax));
        // A wave that falls due during a drag is skipped, not saved up. The next chance comes
        // after another full interval.
        if (_animator && !(_wagon && _wagon->IsDragged())) _animator->SetTrigger(actionTriggerName);
    }
}

void WagonCharacterAnimator::OnEvent(const std::string& id, Sticker&) {
    if (!listenToEvents || !_animator) return;
    // The event's name is itself the trigger's name, so emitter and animator must agree on it.
    _animator->SetTrigger(id);
    // Cuts short a blink in progress, so that it does not cover the reaction. The cycle goes on
    // and raises the weight at its next blink.
    _animator->SetLayerWeight(blinkLayerIndex, 0);
}

void WagonCharacterAnimator::PlaySound(int index) {
    if (!_audioSource || index < 0 || index >= int(soundEvents.size())) return;
    if (const auto& clip = soundEvents[size_t(index)].clip) _audioSource->PlayOnce(clip);
}

}  // namespace Varrow::Tindle

#include "activities/soundboard/Reactions.h"

PLATFORM_REGISTER(Varrow::Tindle::RotateToggle)
PLATFORM_REGISTER(Varrow::Tindle::SpeedometerAnimation)
PLATFORM_REGISTER(Varrow::Tindle::SpriteAlternator)
PLATFORM_REGISTER(Varrow::Tindle::SpriteToggle)
PLATFORM_REGISTER(Varrow::Tindle::ToggleVolume)
PLATFORM_REGISTER(Varrow::Tindle::BaseAnim)
PLATFORM_REGISTER(Varrow::Tindle::MoveAnim)
PLATFORM_REGISTER(Varrow::Tindle::SquashAnim)
PLATFORM_REGISTER(Varrow::Tindle::WipeAnim)

namespace Varrow::Tindle {

void RotateToggle::RotateToState(bool on) {
    currentTween.Kill();
    currentTween = TurnTo(Place(), on ? onRotation : offRotation, {.seconds = rotationTime});
}

void SpeedometerAnimation::StartMoving() {
    tween.Kill();
    loopedTween.Kill();
    tween = TurnTo(*arrow, maxAngles, {.seconds = speedChangeDurationTime, .onEnd = [this] { Tremble(); }});
}

void SpeedometerAnimation::Tremble() {
    loopedTween = Sequence(*this, {.rounds = endless})
                      .Append(TurnTo(*arrow, maxAngles + anglesPinPong, {.seconds = arrowPinPong}))
                      .Append(TurnTo(*arrow, maxAngles - anglesPinPong, {.seconds = arrowPinPong}));
}

void SpeedometerAnimation::StopMoving() {
    tween.Kill();
    loopedTween.Kill();
    tween = TurnTo(*arrow, minAngles, {.seconds = speedChangeDurationTime});
}

void SpriteAlternator::Toggle(bool value) {
    if (value) SetDefaultState();
    on = value;
}

void SpriteAlternator::SetDefaultState() {
    on = false;
    time = 0;
    spriteRenderer->SetSprite(defaultSprite);
}

void SpriteAlternator::OnUpdate() {
    if (!on) return;
    time += The<Clock>().Delta();
    if (time < interval) return;
    time = 0;
    spriteRenderer->SetSprite(spriteRenderer->GetSprite() == defaultSprite ? flashSprite : defaultSprite);
}

void ToggleVolume::OnWake() {
    soundPlayer = Object().Find<SoundPlayer>();
    volume = soundPlayer->volume;
}

void ToggleVolume::Set(bool value) {
    isOn = value;
    soundPlayer->SetVolume(isOn ? volume : 0);
}

void MoveAnim::Toggle(bool on) {
    sequence = MoveTo(Place(), on ? endPos : startPos, {.seconds = duration, .ease = ease});
}

void SquashAnim::Play() {
    sequence = Sequence(*this)
                   .Append(ScaleTo(Place(), squashScale, {.seconds = squashDuration, .ease = squashEase}))
                   .Append(ScaleTo(Place(), endScale, {.seconds = endDuration, .ease = endEase}));
}

void WipeAnim::Toggle(bool on) {
    sequence.Kill();
    sequence = on ? TurnTo(Place(), rotateFrom,
                           {.seconds = startDuration, .ease = ease, .onEnd = [this] { Wipe(); }})
                  : TurnTo(Place(), rotateStart, {.seconds = resetDuration, .ease = ease});
}

void WipeAnim::Wipe() {
    sequence = TurnTo(Place(), rotateTo,
                      {.seconds = duration, .ease = ease, .rounds = endless, .backAndForth = true});
}

}  // namespace Varrow::Tindle

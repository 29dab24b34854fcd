#pragma once

#include "platform/drawing/SpriteRenderer.h"
#include "platform/motion/Sequence.h"
#include "presentation/audio_manager/SoundPlayer.h"

// What the controls set going.

namespace Varrow::Tindle {

class RotateToggle : public Behaviour {
public:
    void RotateToState(bool on);

private:
    Vector3 onRotation, offRotation;  // degrees
    float rotationTime = 0;
    Tween currentTween;

    BOOST_DESCRIBE_CLASS(RotateToggle, (Behaviour), (RotateToState), (),
                         (onRotation, offRotation, rotationTime))
};

// A needle that swings up, and trembles there.
class SpeedometerAnimation : public Behaviour {
public:
    void StartMoving();
    void StopMoving();

private:
    void Tremble();

    Ref<Transform> arrow;
    Vector3 minAngles, maxAngles, anglesPinPong;  // degrees
    float speedChangeDurationTime = 1;            // seconds
    float arrowPinPong = 0.5f;                    // seconds
    Tween tween, loopedTween;

    BOOST_DESCRIBE_CLASS(SpeedometerAnimation, (Behaviour), (StartMoving, StopMoving), (),
                         (arrow, minAngles, maxAngles, anglesPinPong, speedChangeDurationTime, arrowPinPong))
};

// Blinks while it is on.
class SpriteAlternator : public Behaviour {
public:
    void Toggle(bool value);
    void SetDefaultState();
    void OnUpdate() override;

private:
    float interval = 0.3f;  // seconds
    Ref<SpriteRenderer> spriteRenderer;
    std::shared_ptr<Sprite> defaultSprite, flashSprite;
    bool on = false;
    float time = 0;

    BOOST_DESCRIBE_CLASS(SpriteAlternator, (Behaviour), (Toggle, SetDefaultState), (),
                         (interval, spriteRenderer, defaultSprite, flashSprite, on))
};

class SpriteToggle : public Behaviour {
public:
    void Toggle(bool on) { spriteRenderer->SetSprite(on ? onSprite : offSprite); }

private:
    Ref<SpriteRenderer> spriteRenderer;
    std::shared_ptr<Sprite> offSprite, onSprite;

    BOOST_DESCRIBE_CLASS(SpriteToggle, (Behaviour), (Toggle), (), (spriteRenderer, offSprite, onSprite))
};

// Lets a sound that runs all the time be heard or not. While somebody speaks it steps back.
class ToggleVolume : public Behaviour {
public:
    void OnWake() override;
    void Toggle() { Set(!isOn); }
    void SetOn() { Set(true); }
    void SetOff() { Set(false); }

private:
    void Set(bool value);

    Ref<SoundPlayer> soundPlayer;
    bool isOn = false;
    float volume = 0;

    BOOST_DESCRIBE_CLASS(ToggleVolume, (Behaviour), (Toggle, SetOn, SetOff), (), (isOn))
};

class BaseAnim : public Behaviour {
protected:
    Tween sequence;  // ends with its object

private:
    BOOST_DESCRIBE_CLASS(BaseAnim, (Behaviour), (), (), ())
};

class MoveAnim : public BaseAnim {
public:
    void Toggle(bool on);

private:
    Vector3 startPos, endPos;  // in the world
    float duration = 0;
    Ease ease = Ease::Unset;

    BOOST_DESCRIBE_CLASS(MoveAnim, (BaseAnim), (Toggle), (), (startPos, endPos, duration, ease))
};

class SquashAnim : public BaseAnim {
public:
    void Play();

private:
    Vector3 squashScale, endScale;
    float squashDuration = 0, endDuration = 0;
    Ease squashEase = Ease::Unset, endEase = Ease::Unset;

    BOOST_DESCRIBE_CLASS(SquashAnim, (BaseAnim), (Play), (),
                         (squashScale, endScale, squashDuration, endDuration, squashEase, endEase))
};

class WipeAnim : public BaseAnim {
public:
    void Toggle(bool on);

private:
    void Wipe();

    Vector3 rotateStart, rotateFrom, rotateTo;  // degrees
    float startDuration = 0, duration = 0, resetDuration = 0;
    Ease ease = Ease::Unset;

    BOOST_DESCRIBE_CLASS(WipeAnim, (BaseAnim), (Toggle), (),
                         (rotateStart, rotateFrom, rotateTo, startDuration, duration, resetDuration, ease))
};

}  // namespace Varrow::Tindle

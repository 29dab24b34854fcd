#pragma once

#include "core/app/ITouchable.h"
#include "platform/drawing/SpriteRenderer.h"
#include "platform/motion/Sequence.h"
#include "presentation/audio_manager/AudioManager.h"
#include "presentation/input/BaseButton.h"

// What a child taps, switches, slides and turns. What comes of it hangs on their events in the data.

namespace Varrow::Tindle {

// Deaf for a moment after each tap.
class BasicButton : public Fenn::Utils::BaseButton, public Fenn::Foundation::ITappable {
public:
    void Tap() override { OnColliderTap(); }

protected:
    void OnColliderTap() override;
    bool StickerAtPoint(Vector2 point) override {
        return !allowTapOnStickers && BaseButton::StickerAtPoint(point);
    }

private:
    float timeUntilNextPress = 1;  // seconds
    SceneEvent<> onTapped;
    bool allowTapOnStickers = false;
    double lastTapTime = 0;

    BOOST_DESCRIBE_CLASS(BasicButton, (BaseButton), (), (),
                         (timeUntilNextPress, onTapped, allowTapOnStickers))
};

class ToggleButton : public Fenn::Utils::BaseButton {
public:
    bool IsOn() const { return on; }
    bool Interactable() const { return interactable; }
    void SetInteractable(bool value) { interactable = value; }

    // Tells also those who know already.
    void SetState(bool state);
    void ToggleState();

    void OnStart() override;

protected:
    void OnColliderTap() override { ToggleState(); }
    void OnColliderDoubleTap() override {}  // one that comes twice means one
    void OnColliderSwiped() override;

private:
    Task<> SwitchOffLater();

    Ref<SpriteRenderer> spriteRenderer;
    std::shared_ptr<Sprite> onSprite, offSprite;
    bool ignoreStartSet = false;
    bool on = false;
    float autoOffSeconds = -1;  // below 0: it stays on
    bool ignoreSwipeToggle = false;
    SceneEvent<bool> onTapped, onSwiped;
    SceneEvent<> switchedOnEvent, switchedOffEvent;
    bool interactable = true;

    BOOST_DESCRIBE_CLASS(ToggleButton, (BaseButton), (SetState, ToggleState, SetInteractable), (),
                         (spriteRenderer, onSprite, offSprite, ignoreStartSet, on, autoOffSeconds,
                          ignoreSwipeToggle, onTapped, onSwiped, switchedOnEvent, switchedOffEvent))
};

// A knob between two ends, the on end below. Let go past the threshold, it snaps to the other one.
class DragSlider : public Fenn::Utils::BaseButton {
public:
    void SetState(bool state);
    void OnUpdate() override;

protected:
    void OnColliderTap() override { SetState(!on); }
    void OnColliderDoubleTap() override {}
    void OnColliderDragged(const Fenn::Input::Gestures::SwipeInput& swipe) override;
    void OnReleased(const Fenn::Input::Gestures::SwipeInput& swipe) override;

private:
    Service<Fenn::AudioManager::AudioManager> audioManager;
    Ref<SpriteRenderer> spriteRenderer;
    std::shared_ptr<Sprite> onSprite, offSprite;
    std::shared_ptr<AudioClip> snapOnOffAudioClip;
    Vector3 startPos, endPos;     // in the world: off and on
    float dragSnapThreshold = 0;  // part of the way
    SceneEvent<> switchedOnEvent, switchedOffEvent;
    bool on = false;
    bool isDragging = false;
    float dragY = 0;
    Tween sequence;

    BOOST_DESCRIBE_CLASS(DragSlider, (BaseButton), (SetState), (),
                         (audioManager, spriteRenderer, onSprite, offSprite, snapOnOffAudioClip, startPos,
                          endPos, dragSnapThreshold, switchedOnEvent, switchedOffEvent, on))
};

// A wheel that follows the finger round its centre, spins on and comes to rest.
class DragRotate : public Behaviour {
public:
    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override { EndTurn(); }
    void OnUpdate() override;

private:
    using SwipeInput = Fenn::Input::Gestures::SwipeInput;

    void OnDragged(const SwipeInput& swipe);
    void EndTurn();
    float AngleOf(Vector2 screen) const;  // degrees, clockwise from straight up
    void PlaySound();
    void FadeSound();

    float slowDownSpeed = 0;  // what is left of the spin after each frame
    float stoppingSpeed = 0;  // degrees a frame
    std::shared_ptr<AudioClip> audioClip;
    float audioVolume = 0;
    Service<Fenn::Input::InputReader> inputReader;
    Service<Fenn::AudioManager::AudioManager> audioManager;
    Ref<Camera> mainCamera;
    Ref<Collider> ownCollider;
    bool isTurning = false;
    float startRotation = 0, lastRotation = 0, rotationDelta = 0;  // degrees
    SourceLease audioSource;
    Tween fadeSFXSequence;

    BOOST_DESCRIBE_CLASS(DragRotate, (Behaviour), (), (),
                         (slowDownSpeed, stoppingSpeed, audioClip, audioVolume, inputReader, audioManager))
};

}  // namespace Varrow::Tindle

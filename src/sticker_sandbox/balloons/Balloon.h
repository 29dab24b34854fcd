#pragma once

#include "platform/drawing/LineRenderer.h"
#include "platform/motion/Animator.h"
#include "sticker_sandbox/stickers/Sticker.h"
#include "sticker_sandbox/zones/ZoneSlot.h"

namespace Varrow::Tindle {

// Lies about like any sticker, until it comes to a slot of a zone that the scene's `SnapZonesHolder` names.
// There it is tied: it rises on its rope, sways, and trails behind when somebody pulls what it is tied to.
// Picked up, it is free again.
class Balloon : public Behaviour {
public:
    using Sticker = Fenn::Sandbox::Stickers::Sticker;

    // Sways to and fro in place of what its animator plays.
    class IdleAnimation {
    public:
        void Init(Ref<Animator> animator);
        void Start() { Init(_animator); }
        void Stop();

        const Ref<Animator>& GetAnimator() const { return _animator; }

    private:
        float duration = 0;  // seconds from one end to the other
        Vector3 rotationMin;
        Vector3 rotationMax;
        Ease ease = Ease::InOutSine;

        Ref<Animator> _animator;
        Tween _sequence;

        BOOST_DESCRIBE_CLASS(IdleAnimation, (), (), (), (duration, rotationMin, rotationMax, ease))
    };

    // Where it floats while it is tied.
    class MovementBehavior {
    public:
        void Init(Ref<Sticker> parent, Balloon& balloon);
        void Dispose();

        // Now: unless it is being pulled just then.
        enum class Reposition { Now, Later };
        void UpdatePosition(Vector3 position, Reposition reposition);

    private:
        void Subscribe();
        void Unsubscribe();
        void OnParentDragStarted();
        void OnParentDragged();
        void OnParentReleased();

        Vector3 Anchor() const;
        Vector3 RestPosition() const;
        void GoToRest(float seconds);
        void Tilt(Vector3 delta, float fraction);

        float attachDuration = 0.4f;   // seconds of the first rise
        float idleTransitionTime = 2;  // seconds back to rest after a pull
        float dragPower = 0;           // the part of the way to its rest that it makes up in a second
        Vector3 dragRotationMin;       // pulled to the left
        Vector3 dragRotationMax;       // pulled to the right
        Vector3 offset;                // from the slot to where the rope is tied

        Ref<Sticker> _parent;  // carries the slot; none: nobody can pull it
        Ref<Balloon> _balloon;
        Vector3 _prevPosition;  // of the anchor
        Tween _rotationTween;
        bool _isMovingRight = false;
        bool _isDragged = false;
        std::array<Subscription, 3> hearing;

        BOOST_DESCRIBE_CLASS(MovementBehavior, (), (), (),
                             (attachDuration, idleTransitionTime, dragPower, dragRotationMin, dragRotationMax,
                              offset))
    };

    Listeners<Balloon&> OnReady() { return Listeners<Balloon&>(ready); }  // tied, and on its way up

    MovementBehavior& Movement() { return movement; }

    void OnStart() override;
    void OnLateUpdate() override;
    void OnDisable() override;
    int LateOrder() const override { return 1; }  // the rope ends where the finger has moved things to

private:
    void Selected(Sticker& sticker);
    void UpdateSorting(Sticker& sticker);
    void OnStickerSnapped(const Fenn::Sandbox::Zones::ZoneSlot& slot);
    void ResubscribeToEvents();
    void AttachToObject(Ref<Transform> target);
    void Detach();
    void SetupLineRenderer();
    void PlaySound();

    float ropeLength = 5;  // units
    float ropeWidth = 0.05f;
    Colour ropeColor = {1, 1, 1, 1};
    Ref<Transform> ropeConnectPoint;  // none: its own place
    IdleAnimation idleAnimation;
    MovementBehavior movement;

    Ref<Sticker> _sticker;
    Ref<SceneObject> initialParent;
    Ref<LineRenderer> lineRenderer;
    Ref<Transform> attachPoint;
    bool isAttached = false;
    Vector3 targetPosition;  // where a grouper wants it; zero: right above its anchor
    Signal<Balloon&> ready;

    BOOST_DESCRIBE_CLASS(Balloon, (Behaviour), (), (),
                         (ropeLength, ropeWidth, ropeColor, ropeConnectPoint, idleAnimation, movement))
};

}  // namespace Varrow::Tindle

/*
 * Each operation turns its settings into one tween in Begin, and the base class waits for that
 * tween to end. The scale operations also remember the scale their target had at first, so that
 * repeated runs do not build on each other. ResetScaleOperation and KillTweensOperation act at
 * once and have no tween of their own.
 */
#include "activity_framework/tweens/TweenOperation.h"
#include "platform/drawing/SpriteRenderer.h"

// Operations that turn, scale, fade and shake their target.

namespace Olm_Core::Templates::Base::Operations::Tweens {

class RotateTweenOperation : public TimedTweenOperation {
    Tween Begin(Transform& target) override {
        // The end is an absolute rotation, so running this again from the same settings leads to
        // the same place. AddRotationTweenOperation is the one that adds to the present angle.
        return TurnTo(target, _endRotation, Plan(), _rotateMode, _isLocal ? Space::Local : Space::World);
    }

    Vector3 _endRotation;  // degrees
    Turning _rotateMode = Turning::Shortest;
    bool _isLocal = false;  // as its parent sees it

    BOOST_DESCRIBE_CLASS(RotateTweenOperation, (TimedTweenOperation), (), (),
                         (_endRotation, _rotateMode, _isLocal))
};

// Turns on from where the target is, and takes over from its own last run.
class AddRotationTweenOperation : public TweenOperation {
    Tween Begin(Transform& target) override {
        // The former run is stopped before the angle is read. Otherwise two tweens would turn the
        // same target towards different ends.
        _rotateTween.Kill();
        // Only the z angle is read. With the default axis, a z of 30 and an amount of 15 give the
        // end (0, 0, 45).
        const Vector3 end = _rotationAxis * (target.EulerAngles().z + _rotationAmount);
        // The sum can pass a full circle, as 350 and 20 make 370, so the turning is not left at
        // the shortest way.
        _rotateTween = TurnTo(target, end, {.seconds = _rotateTime, .ease = _rotateEase}, Turning::Full);
        // The member keeps hold of the tween that is returned, which is how the next run can kill
        // it.
        return _rotateTween;
    }

    Vector3 _rotationAxis = {0, 0, 1};
    float _rotationAmount = 1;  // degrees
    float _rotateTime = 0;      // seconds
    Ease _rotateEase = Ease::Unset;
    Tween _rotateTween;

    BOOST_DESCRIBE_CLASS(AddRotationTweenOperation, (TweenOperation), (), (),
                         (_rotationAxis, _rotationAmount, _rotateTime, _rotateEase))
};

// The scale that a target had when its operation started, or at its first run if that comes earlier.
class InitialScale {
public:
    void Capture(const Ref<Transform>& target) {
        // The first capture that finds a target wins and later ones change nothing. A null target
        // leaves the scale open for a later try.
        if (!scale && target) scale = target->LocalScale();
    }
    // Needs a Capture with a target before it, since reading an empty optional is undefined.
    const Vector3& operator*() const { return *scale; }

private:
    std::optional<Vector3> scale;
};

class ScaleOperation : public TimedTweenOperation {
public:
    ScaleOperation() : TimedTweenOperation(0, Ease::InOutSine) {}

private:
    void OnStart() override { _initialScale.Capture(GetTarget()); }

    Tween Begin(Transform& target) override {
        // Does nothing if OnStart already had a target. With an initial scale of 1 and a factor of
        // 1.2, each run ends at 1.2; measured from the present scale, the second would end at
        // 1.44.
        _initialScale.Capture(&target);
        // The z becomes 1 whatever the initial scale and the factor say: (2, 2, 1) with the
        // default factor gives (2.4, 2.4, 1). An absolute scale keeps its own z.
        const Vector3 relative = {(*_initialScale).x * _scale.x, (*_initialScale).y * _scale.y, 1};
        return ScaleTo(target, _relativeScale ? relative : _scale, Plan());
    }

    Vector3 _scale = {1.2f, 1.2f, 1};
    bool _relativeScale = true;  // times the initial one
    InitialScale _initialScale;

    BOOST_DESCRIBE_CLASS(ScaleOperation, (TimedTweenOperation), (), (), (_scale, _relativeScale))
};

// Keeps its own initial scale and shares none with a ScaleOperation on the same target. If its
// first capture comes after that target was scaled, the scaled size is what it restores.
class ResetScaleOperation : public OperationWithTarget {
    void OnStart() override { _initialScale.Capture(GetTarget()); }

    void DoOn(Transform& target) override {
        _initialScale.Capture(&target);
        target.SetLocalScale(*_initialScale);
    }

    InitialScale _initialScale;

    BOOST_DESCRIBE_CLASS(ResetScaleOperation, (OperationWithTarget), (), (), ())
};

// The target's own sprite, without what is below it.
class FadeTweenOperation : public TimedTweenOperation {
    Tween Begin(Transform& target) override {
        const auto renderer = target.Object().Find<SpriteRenderer>();
        // Without a sprite on the object itself an empty tween goes back, which leaves nothing to
        // wait for.
        return renderer ? FadeTo(*renderer, _endValue, Plan()) : Tween();
    }

    float _endValue = 0;  // 0 is invisible, 1 is solid

    BOOST_DESCRIBE_CLASS(FadeTweenOperation, (TimedTweenOperation), (), (), (_endValue))
};

class ShakePositionOperation : public TimedTweenOperation {
    Tween Begin(Transform& target) override {
        return ShakePosition(target,
                             {.strength = _strength,
                              .vibrato = _vibrato,
                              .randomness = _randomness,
                              .isSnapping = _isSnapping,
                              .isFading = _isFade},
                             Plan());
    }

    Vector3 _strength;       // units
    int32_t _vibrato = 0;    // swings a second
    float _randomness = 90;  // 0 to 180 degrees
    bool _isSnapping = false;
    bool _isFade = false;

    BOOST_DESCRIBE_CLASS(ShakePositionOperation, (TimedTweenOperation), (), (),
                         (_strength, _vibrato, _randomness, _isSnapping, _isFade))
};

// Alike along all axes.
class EvenShakeOperation : public TimedTweenOperation {
protected:
    // The derived operations pass in the randomness, so it is not a setting for authors. Snapping
    // is not set here and keeps the default of Shaking.
    Shaking Shake(float randomness) const {
        return {.strength = {_strength, _strength, _strength},
                .vibrato = _vibrato,
                .randomness = randomness,
                .isFading = _isFade};
    }

private:
    // One number serves for three axes: 5 becomes (5, 5, 5). Its unit depends on the derived
    // operation, degrees for rotation and scale for scaling.
    float _strength = 0;   // degrees, or scale
    int32_t _vibrato = 0;  // swings a second
    bool _isFade = false;

    BOOST_DESCRIBE_CLASS(EvenShakeOperation, (TimedTweenOperation), (), (), (_strength, _vibrato, _isFade))
};

class ShakeRotationOperation : public EvenShakeOperation {
    Tween Begin(Transform& target) override { return ShakeRotation(target, Shake(90), Plan()); }

    BOOST_DESCRIBE_CLASS(ShakeRotationOperation, (EvenShakeOperation), (), (), ())
};

class ShakeScaleOperation : public EvenShakeOperation {
    Tween Begin(Transform& target) override { return ShakeScale(target, Shake(15), Plan()); }

    BOOST_DESCRIBE_CLASS(ShakeScaleOperation, (EvenShakeOperation), (), (), ())
};

// All that moves its target jumps to its end. Fades go on: they belong to the renderer.
class KillTweensOperation : public OperationWithTarget {
    void DoOn(Transform& target) override { CompleteTweens(target); }

    BOOST_DESCRIBE_CLASS(KillTweensOperation, (OperationWithTarget), (), (), ())
};

// EvenShakeOperation is not in the list: it has no Begin and is therefore abstract.
PLATFORM_REGISTER(RotateTweenOperation, AddRotationTweenOperation, ScaleOperation, ResetScaleOperation,
                  FadeTweenOperation, ShakePositionOperation, ShakeRotationOperation, ShakeScaleOperation,
                  KillTweensOperation)

}  // namespace Olm_Core::Templates::Base::Operations::Tweens

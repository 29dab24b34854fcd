/*
 * Moves or jumps a target to an end point that is worked out once, when the operation begins. The
 * move operations share one Begin and differ just in where their end point comes from; the jumps
 * build their own tween. What the end point depends on may change later without bending a movement
 * that is under way.
 */
#include "activity_framework/tweens/TweenOperation.h"

// Operations that bring their target to another place.

namespace Olm_Core::Templates::Base::Operations::Tweens {

class MoveBaseOperation : public TimedTweenOperation {
protected:
    bool IsLocal() const { return _isLocal; }
    // Must answer in the space that IsLocal tells, because Begin hands the numbers on unchanged.
    virtual Vector3 EndPoint() const = 0;

private:
    Tween Begin(Transform& target) override {
        if (TakesTime()) return MoveTo(target, EndPoint(), Plan(), _isLocal ? Space::Local : Space::World);
        // Without a duration the target is placed directly, and the empty tween below leaves
        // nothing to wait for.
        _isLocal ? target.SetLocalPosition(EndPoint()) : target.SetPosition(EndPoint());
        return {};
    }

    bool _isLocal = false;  // as its parent sees it

    BOOST_DESCRIBE_CLASS(MoveBaseOperation, (TimedTweenOperation), (), (), (_isLocal))
};

class MoveTweenOperation : public MoveBaseOperation {
public:
    // For authors: takes over where the target stands now.
    void SavePosition() {
        const Ref<Transform> target = GetTarget();
        if (!target) return Log::Error("_targetTransform is not assigned");
        // Saved in the space that the move will use. Switching _isLocal afterwards changes what
        // the numbers mean: below an unturned, unscaled parent at (5, 0, 0), a local (1, 0, 0) is
        // (6, 0, 0) in the world.
        _position = IsLocal() ? target->LocalPosition() : target->Position();
    }

private:
    Vector3 EndPoint() const override { return _position; }

    Vector3 _position;

    BOOST_DESCRIBE_CLASS(MoveTweenOperation, (MoveBaseOperation), (SavePosition), (), (_position))
};

// To where another object stands when it begins.
class MoveToPointTweenOperation : public MoveBaseOperation {
    Vector3 EndPoint() const override {
        if (!_point) return {};
        // A local position counts from the point's own parent, so a local move brings the target
        // onto the point when both have the same parent.
        return IsLocal() ? _point->LocalPosition() : _point->Position();
    }

    Ref<Transform> _point;

    BOOST_DESCRIBE_CLASS(MoveToPointTweenOperation, (MoveBaseOperation), (), (), (_point))
};

class JumpTweenOperation : public TimedTweenOperation {
public:
    JumpTweenOperation() : TimedTweenOperation(0.2f) {}

private:
    Tween Begin(Transform& target) override {
        // The end is the place where the target stands at the start, so it jumps on the spot.
        return JumpTo(target, target.Position(), {.height = _jumpPower, .count = _jumpsNumber}, Plan());
    }

    float _jumpPower = 0.4f;  // units
    int32_t _jumpsNumber = 1;

    BOOST_DESCRIBE_CLASS(JumpTweenOperation, (TimedTweenOperation), (), (), (_jumpPower, _jumpsNumber))
};

// To any point of a part of the world.
class RandomJumpTweenOperation : public TimedTweenOperation {
    Tween Begin(Transform& target) override {
        Vector3 end;
        // Each axis is drawn on its own and anew for each run. Equal bounds hold an axis fixed:
        // from 2 to 2 leaves just 2. The point is absolute and does not count from where the
        // target is.
        end.x = The<Random>().Decimal(_randomFromX, _randomToX);
        end.y = The<Random>().Decimal(_randomFromY, _randomToY);
        end.z = The<Random>().Decimal(_randomFromZ, _randomToZ);
        return JumpTo(target, end, {.height = _jumpPower, .count = _jumpNumbers}, Plan());
    }

    float _jumpPower = 0;  // units
    int32_t _jumpNumbers = 1;
    float _randomFromX = 0;
    float _randomToX = 0;
    float _randomFromY = 0;
    float _randomToY = 0;
    float _randomFromZ = 0;
    float _randomToZ = 0;

    BOOST_DESCRIBE_CLASS(RandomJumpTweenOperation, (TimedTweenOperation), (), (),
                         (_jumpPower, _jumpNumbers, _randomFromX, _randomToX, _randomFromY, _randomToY,
                          _randomFromZ, _randomToZ))
};

PLATFORM_REGISTER(MoveTweenOperation, MoveToPointTweenOperation, JumpTweenOperation, RandomJumpTweenOperation)

}  // namespace Olm_Core::Templates::Base::Operations::Tweens

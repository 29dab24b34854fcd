#pragma once

#include "activity_framework/base/Operation.h"
#include "platform/motion/Tween.h"

namespace Olm_Core::Templates::Base::Operations::Tweens {

// Lasts as long as a tween of its target, however that ends. Cancelled, it stops the target where it is.
class TweenOperation : public OperationWithTarget {
public:
    Task<> Execute(CancellationToken ct) override {
        const Ref<Transform> target = GetTarget();
        if (!target) co_return;
        ct.ThrowIfCancelled();
        co_await Begin(*target).Ended(ct);
    }

protected:
    virtual Tween Begin(Transform& target) = 0;  // an empty one when there is nothing to wait for

private:
    BOOST_DESCRIBE_CLASS(TweenOperation, (OperationWithTarget), (), (), ())
};

class TimedTweenOperation : public TweenOperation {
protected:
    explicit TimedTweenOperation(float duration = 0, Ease ease = Ease::Linear)
        : _duration(duration), _ease(ease) {}

    bool TakesTime() const { return _duration > 0; }
    TweenPlan Plan() const { return {.seconds = _duration, .ease = _ease}; }

private:
    float _duration;  // seconds
    Ease _ease;

    BOOST_DESCRIBE_CLASS(TimedTweenOperation, (TweenOperation), (), (), (_duration, _ease))
};

}  // namespace Olm_Core::Templates::Base::Operations::Tweens

/*
 * Holds a sequence up for a time, for a frame, until a condition is met or until cancellation. The
 * two that loop look at the token before each frame and simply return once it is cancelled.
 */
#include "activity_framework/base/Condition.h"
#include "activity_framework/base/Operation.h"

namespace Olm_Core::Templates::Base::Operations {

class DelayOperation : public Operation {
    // A delay of 1.5 becomes 1500 milliseconds.
    Task<> Execute(CancellationToken ct) override { co_await DelayMilliseconds(_delay * 1000, ct); }

    float _delay = 0;  // seconds

    BOOST_DESCRIBE_CLASS(DelayOperation, (Operation), (), (), (_delay))
};

class WaitForTheNextFrame : public Operation {
    Task<> Execute(CancellationToken) override { co_await NextFrame(); }

    BOOST_DESCRIBE_CLASS(WaitForTheNextFrame, (Operation), (), (), ())
};

// The condition is asked before the first wait, so one that is met already costs no frame. It is
// reset after the loop, whether it was met or the loop saw the cancellation.
class WaitForConditionOperation : public Operation {
    Task<> Execute(CancellationToken ct) override {
        while (!ct.IsCancelled() && !_condition->IsMet()) co_await NextFrame(ct);
        _condition->Reset();
    }

    Ref<Conditions::Condition> _condition;

    BOOST_DESCRIBE_CLASS(WaitForConditionOperation, (Operation), (), (), (_condition))
};

// Until it is cancelled, which is no failure here.
class InfinityOperation : public Operation {
    Task<> Execute(CancellationToken ct) override {
        while (!ct.IsCancelled()) co_await NextFrame();
    }

    BOOST_DESCRIBE_CLASS(InfinityOperation, (Operation), (), (), ())
};

PLATFORM_REGISTER(DelayOperation, WaitForTheNextFrame, WaitForConditionOperation, InfinityOperation)

}  // namespace Olm_Core::Templates::Base::Operations

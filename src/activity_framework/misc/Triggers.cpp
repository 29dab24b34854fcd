#include "activity_framework/base/Condition.h"
#include "activity_framework/base/Operation.h"
#include "platform/ui/Button.h"

// What starts operations, each at another moment of its object's life.

namespace Olm_Core::Templates::Base::Misc {

using Conditions::Condition;
using Operations::Operation;
using Operations::SafeExecute;
using Operations::Start;

class DoOnStart : public Behaviour {
    void OnStart() override { Start(_operation, Lifetime()); }

    Ref<Operation> _operation;

    BOOST_DESCRIBE_CLASS(DoOnStart, (Behaviour), (), (), (_operation))
};

// One frame after its object has woken.
class DoAfterInjection : public Behaviour {
    void OnWake() override { StartRoutine(PlayLater()); }

    Routine PlayLater() {
        co_await NextFrame();
        Start(_operations, Lifetime());
    }

    Ref<Operation> _operations;

    BOOST_DESCRIBE_CLASS(DoAfterInjection, (Behaviour), (), (), (_operations))
};

// What it starts plays on when all else has gone.
class DoOnDestroy : public Behaviour {
    void OnDestroy() override { Start(_onDestroyOperations, CancellationToken::Never()); }

    Ref<Operation> _onDestroyOperations;

    BOOST_DESCRIBE_CLASS(DoOnDestroy, (Behaviour), (), (), (_onDestroyOperations))
};

// Clicks on its button while the operation still plays are dropped.
class DoOnClick : public Behaviour {
    void OnEnable() override { HearWhileEnabled(Object().Find<Button>()->Clicked(), &DoOnClick::OnClick); }
    void OnClick() { _run.Start(_onClickOperation, Lifetime()); }

    Ref<Operation> _onClickOperation;
    Operations::SoleRun _run;

    BOOST_DESCRIBE_CLASS(DoOnClick, (Behaviour), (), (), (_onClickOperation))
};

// In every frame in which the condition is met.
class DoWhen : public Behaviour {
    void OnUpdate() override {
        if (!_condition || !_condition->IsMet()) return;
        Start(_operation, Lifetime());
        _condition->Reset();
    }

    Ref<Condition> _condition;
    Ref<Operation> _operation;

    BOOST_DESCRIBE_CLASS(DoWhen, (Behaviour), (), (), (_condition, _operation))
};

// Once in its life, `_loopCount` times and one time more.
class DoLoop : public Behaviour {
    void OnStart() override { Detach(Loop(Lifetime())); }

    Task<> Loop(CancellationToken ct) {
        FramePace pace;
        while (!ct.IsCancelled() && (_isInfiniteLoop || _loopIndex <= _loopCount)) {
            co_await SafeExecute(_operation, ct);
            ++_loopIndex;
            if (_isInfiniteLoop) co_await pace.Next(ct);
        }
    }

    Ref<Operation> _operation;
    int32_t _loopCount = 0;
    bool _isInfiniteLoop = false;
    int32_t _loopIndex = 0;

    BOOST_DESCRIBE_CLASS(DoLoop, (Behaviour), (), (), (_operation, _loopCount, _isInfiniteLoop, _loopIndex))
};

// For scene events.
class OperationExecutionSerializer : public Behaviour {
    void Execute() { Start(_operation, Lifetime()); }

    Ref<Operation> _operation;

    BOOST_DESCRIBE_CLASS(OperationExecutionSerializer, (Behaviour), (), (), (Execute, _operation))
};

PLATFORM_REGISTER(DoOnStart, DoAfterInjection, DoOnDestroy, DoOnClick, DoWhen, DoLoop,
                  OperationExecutionSerializer)

}  // namespace Olm_Core::Templates::Base::Misc

#pragma once

#include "activity_framework/base/Brick.h"
#include "activity_framework/base/TargetSelector.h"

namespace Olm_Core::Templates::Base::Operations {

// A step of an activity; scenes put them together in their data. It may be played any number of times, also
// while it is still at it.
//
// One that is done at once says what it does, and on which target if it has one; one that takes time
// overrides `Execute`:
//
//     class HideOperation : public OperationWithTarget {
//         void DoOn(Transform& target) override { target.Object().SetActive(false); }
//
//         BOOST_DESCRIBE_CLASS(HideOperation, (OperationWithTarget), (), (), ())
//     };
class Operation : public Brick {
public:
    // Ends when the step is done. The token is that of whoever plays it.
    virtual Task<> Execute(CancellationToken) {
        Do();
        return {};
    }

protected:
    Operation() = default;
    virtual void Do() {}

private:
    BOOST_DESCRIBE_CLASS(Operation, (Brick), (), (), ())
};

class OperationWithTarget : public Operation {
protected:
    Ref<Transform> GetTarget() const { return Selectors::TargetOf(*this, _target); }

    // The first such component of the target, or none.
    template <class T>
    Ref<T> FindOnTarget() const {
        const Ref<Transform> target = GetTarget();
        return target ? target->Object().Find<T>() : Ref<T>();
    }

    void Do() override {
        if (const Ref<Transform> target = GetTarget()) DoOn(*target);
    }
    virtual void DoOn(Transform&) {}

private:
    Ref<Transform> _target;  // none: its own object

    BOOST_DESCRIBE_CLASS(OperationWithTarget, (Operation), (), (), (_target))
};

// A missing operation is done at once. A failure is always one of the task, never thrown here.
Task<> SafeExecute(const Ref<Operation>& operation, CancellationToken ct);

// Lets it go on by itself; a failure is logged.
void Start(const Ref<Operation>& operation, CancellationToken ct);

// The same for what plays once at a time: who starts it in the meantime is ignored.
class SoleRun {
public:
    void Start(const Ref<Operation>& operation, CancellationToken ct);

private:
    Task<> run;
};

}  // namespace Olm_Core::Templates::Base::Operations

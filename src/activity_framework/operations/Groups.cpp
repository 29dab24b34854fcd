#include "activity_framework/base/Operation.h"

namespace Olm_Core::Templates::Base::Operations {

class GroupOperation : public Operation {
protected:
    std::vector<Ref<Operation>> _subOperations;

private:
    BOOST_DESCRIBE_CLASS(GroupOperation, (Operation), (), (_subOperations), ())
};

// One step after the other. The first that fails ends it.
class SequentialOperation : public GroupOperation {
    Task<> Execute(CancellationToken ct) override {
        for (const Ref<Operation>& step : _subOperations) {
            _currentOperation.clear();
            if (step->IsAlive()) _currentOperation = step->Name();
            co_await step->Execute(ct);
        }
        _currentOperation.clear();
    }

    std::string _currentOperation;  // for whoever looks where it stands

    BOOST_DESCRIBE_CLASS(SequentialOperation, (GroupOperation), (), (), (_currentOperation))
};

// All steps at once. With the first that fails it ends, too, while the others play on.
class ParallelOperation : public GroupOperation {
    Task<> Execute(CancellationToken ct) override {
        std::vector<Task<>> steps;
        for (const Ref<Operation>& step : _subOperations) steps.push_back(step->Execute(ct));
        co_await WhenAll(std::move(steps));
    }

    BOOST_DESCRIBE_CLASS(ParallelOperation, (GroupOperation), (), (), ())
};

PLATFORM_REGISTER(SequentialOperation, ParallelOperation)

}  // namespace Olm_Core::Templates::Base::Operations

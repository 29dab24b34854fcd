/*
 * Chooses one of several operations and plays it: by a condition, by a number or by chance. The
 * choice is made once, when execution begins, and the task of the chosen operation is handed back,
 * so the caller waits for it and can cancel it. Numbers come from a provider, which counts or
 * draws.
 */
#include "activity_framework/base/Condition.h"
#include "activity_framework/base/Operation.h"
#include "activity_framework/operations/SwitchValueProvider.h"

namespace Olm_Core::Templates::Base::Operations {

class BranchOperation : public Operation {
    Task<> Execute(CancellationToken ct) override {
        // The condition is read but not reset, so one that stays met until its reset leads to the
        // same branch next time.
        return SafeExecute(_condition->IsMet() ? _trueOperation : _falseOperation, std::move(ct));
    }

    Ref<Conditions::Condition> _condition;
    Ref<Operation> _trueOperation;
    Ref<Operation> _falseOperation;

    BOOST_DESCRIBE_CLASS(BranchOperation, (Operation), (), (), (_condition, _trueOperation, _falseOperation))
};

struct SwitchData {
    int32_t value = 0;
    Ref<Operation> operation;

    BOOST_DESCRIBE_CLASS(SwitchData, (), (value, operation), (), ())
};

class SwitchOperation : public Operation {
    Task<> Execute(CancellationToken ct) override {
        // The provider is asked once for each run, not once for each entry; this matters because
        // asking a counting one moves it on. Of equal values the first entry wins.
        const auto fitting = std::ranges::find(_switches, _valueProvider->GetValue(), &SwitchData::value);
        // The value of the default entry is not looked at.
        const SwitchData& chosen = fitting == _switches.end() ? _defaultSwitch : *fitting;
        return SafeExecute(chosen.operation, std::move(ct));
    }

    void OnDestroy() override {
        Operation::OnDestroy();
        Keep(_valueProvider);
        Keep(_defaultSwitch.operation);
        for (SwitchData& choice : _switches) Keep(choice.operation);
    }

    Ref<SwitchValueProvider> _valueProvider;
    SwitchData _defaultSwitch;
    std::vector<SwitchData> _switches;

    BOOST_DESCRIBE_CLASS(SwitchOperation, (Operation), (), (), (_valueProvider, _defaultSwitch, _switches))
};

// Counts up and stays at its highest value, or begins again at 0.
class IncrementalSwitchValueProvider : public SwitchValueProvider {
    void OnWake() override { _value = _startValue; }

    int32_t GetValue() override {
        // With start 1 and maximum 2 it gives 1, 2, 0, 1, 2 when it resets, and 1, 2, 2, 2 when
        // not. The reset goes to 0, not to the start value. As the check comes before the count,
        // the field never climbs further than one above the maximum.
        if (_value > _maxValue) _value = _reset ? 0 : _maxValue;
        return _value++;
    }

    int32_t _startValue = 0;
    int32_t _maxValue = 0;
    bool _reset = false;
    int32_t _value = 0;

    BOOST_DESCRIBE_CLASS(IncrementalSwitchValueProvider, (SwitchValueProvider), (), (),
                         (_startValue, _maxValue, _reset))
};

class RandomSwitchValueProvider : public SwitchValueProvider {
    // The upper bound of the draw is excluded, hence the one more: by default 0 or 1 comes.
    int32_t GetValue() override { return The<Random>().Whole(_min, _max + 1); }

    int32_t _min = 0;
    int32_t _max = 1;  // may come, too

    BOOST_DESCRIBE_CLASS(RandomSwitchValueProvider, (SwitchValueProvider), (), (), (_min, _max))
};

class RandomOperationExecuteOperation : public Operation {
    Task<> Execute(CancellationToken ct) override {
        // An empty list is no error, and leaves no range to draw from.
        if (_operations.empty()) return {};
        // Each draw is independent, so the same operation may come twice running.
        const int chosen = The<Random>().Whole(0, int(_operations.size()));
        return SafeExecute(_operations[size_t(chosen)], std::move(ct));
    }

    std::vector<Ref<Operation>> _operations;

    BOOST_DESCRIBE_CLASS(RandomOperationExecuteOperation, (Operation), (), (), (_operations))
};

PLATFORM_REGISTER(BranchOperation, SwitchOperation, IncrementalSwitchValueProvider, RandomSwitchValueProvider,
                  RandomOperationExecuteOperation)

}  // namespace Olm_Core::Templates::Base::Operations

#include "engines/tracing_template/TracingActivity.h"

PLATFORM_REGISTER(Olm_Core::Templates::Tracing::TracingTemplateStageFactory)
PLATFORM_REGISTER(Olm_Core::Templates::Tracing::TracingActivity)

namespace Olm_Core::Templates::Tracing {

int32_t TracingTemplateStageFactory::GetIndex(const Template& stage) const {
    const auto found = std::ranges::find_if(_levelsTemplates, [&](const auto& level) {
        return level && level->Root().Name() == stage.Root().Name();
    });
    return found == _levelsTemplates.end() ? -1 : int32_t(found - _levelsTemplates.begin());
}

void TracingActivity::OnStart() {
    _introCts.emplace({Lifetime()});
    Base::Operations::Start(_introOperation, _introCts->Token());
}

void TracingActivity::StartNextStage(std::shared_ptr<Template> stage) {
    if (_introCts) _introCts->Cancel();
    if (stage) _chosenLevel = _stageFactory->GetIndex(*stage);
    _manualSwitch.Complete();
}

Task<> TracingActivity::Process(CancellationToken ct) {
    _currentStage = _stageFactory->Create(_currentLevelIndex);
    co_await Base::Operations::SafeExecute(_activityBootOperation, ct);
    if (_chosenLevel) MoveOn();
    FramePace pace;
    while (!ct.IsCancelled()) {
        _manualSwitch = {};
        _pathTracer->InitTracingPaths();
        _roundsTracker->Increment();
        co_await PlayStage(ct);
        co_await pace.Next();
        if (!ct.IsCancelled()) MoveOn();
    }
}

void TracingActivity::MoveOn() {
    const int32_t next = (_currentLevelIndex + 1) % std::max(_levelsCount, 1);
    _currentLevelIndex = std::exchange(_chosenLevel, std::nullopt).value_or(next);
    _stageFactory->Dispose(*_currentStage);
    _currentStage = _stageFactory->Create(_currentLevelIndex);
}

// Until it ends or another one is chosen, which ends its run, too.
Task<> TracingActivity::PlayStage(CancellationToken ct) {
    const CancellationSource run({ct});
    const Task<> playing = _currentStage->Boot(run.Token());
    co_await WhenAny({playing, _manualSwitch.Result()});
    if (playing.IsDone())
        co_await playing;
    else
        run.Cancel();
}

namespace Operations {

class SetNextStageOperation : public Base::Operations::Operation {
    void Do() override { _tracingActivity->StartNextStage(_stage); }

    std::shared_ptr<Template> _stage;
    Ref<ITracingLevelActivity> _tracingActivity;

    BOOST_DESCRIBE_CLASS(SetNextStageOperation, (Operation), (), (), (_stage, _tracingActivity))
};

PLATFORM_REGISTER(SetNextStageOperation)

}  // namespace Operations

}  // namespace Olm_Core::Templates::Tracing

#pragma once

#include "activity_framework/stages/StageFactory.h"
#include "app/activities/Activity.h"
#include "engines/tracing_template/PathTracer.h"

namespace Olm_Core::Templates::Tracing {

using Base::Stages::Stage;

class ITracingLevelActivity {
public:
    virtual ~ITracingLevelActivity() = default;
    virtual void StartNextStage(std::shared_ptr<Template> stage) = 0;
};

class TracingTemplateStageFactory : public Base::StagesFactories::TemplateStageFactory {
public:
    int32_t GetIndex(const Template& stage) const;  // by its object's name; -1: none of them

    BOOST_DESCRIBE_CLASS(TracingTemplateStageFactory, (TemplateStageFactory), (), (), ())
};

// One shape after the other, or the one that the child has chosen.
class TracingActivity : public EnvCore::Activities::Activity, public ITracingLevelActivity {
public:
    void OnStart() override;
    void StartNextStage(std::shared_ptr<Template> stage) override;

private:
    using Operation = Base::Operations::Operation;

    Task<> Process(CancellationToken ct) override;
    Task<> PlayStage(CancellationToken ct);
    void MoveOn();  // to the chosen stage, or to the next one

    Ref<Core::PathTracer> _pathTracer;
    Service<EnvCore::Activities::Stats::IActivityRoundsTracker> _roundsTracker;
    Ref<Operation> _activityBootOperation;
    Ref<Operation> _introOperation;
    Ref<TracingTemplateStageFactory> _stageFactory;
    int32_t _levelsCount = 1;  // behind the last one comes the first
    int32_t _currentLevelIndex = 0;
    std::optional<int32_t> _chosenLevel;
    Ref<Stage> _currentStage;
    CompletionSource<> _manualSwitch;
    std::optional<CancellationSource> _introCts;

    BOOST_DESCRIBE_CLASS(TracingActivity, (EnvCore::Activities::Activity), (), (),
                         (_pathTracer, _roundsTracker, _activityBootOperation, _introOperation, _stageFactory,
                          _levelsCount))
};

}  // namespace Olm_Core::Templates::Tracing

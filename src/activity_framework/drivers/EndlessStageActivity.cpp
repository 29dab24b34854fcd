#include "activity_framework/base/Operation.h"
#include "activity_framework/stages/StageFactory.h"
#include "app/activities/Activity.h"

namespace Olm_Core::Templates::Base {

using Operations::Operation;
using Operations::SafeExecute;

// Plays level after level, each of them a round and a stage of its own, until the activity is finished.
class EndlessStageActivity : public EnvCore::Activities::Activity {
    Task<> Process(CancellationToken ct) override {
        co_await SafeExecute(_activityBootOperation, ct);
        FramePace pace;
        for (int32_t level = 0; !ct.IsCancelled(); level = level + 1 == _levelsCount ? 0 : level + 1) {
            _roundsTracker->Increment();
            const Ref<Stages::Stage> stage = _stageFactory->Create(level);
            co_await PlayBetween(_levelStartOperation, ct);
            co_await stage->Boot(ct);
            co_await PlayBetween(_levelFinishedOperation, ct);
            _stageFactory->Dispose(*stage);
            co_await pace.Next();
        }
    }

    // What lies between the stages plays on when the activity is finished, but nobody waits for it any more.
    Task<>::Awaiter PlayBetween(const Ref<Operation>& operation, CancellationToken ct) {
        return SafeExecute(operation, Lifetime()).OrCancelled(std::move(ct));
    }

    Ref<Operation> _activityBootOperation;
    Ref<Operation> _levelStartOperation;
    Ref<Operation> _levelFinishedOperation;
    Ref<StagesFactories::StageFactory> _stageFactory;
    int32_t _levelsCount = 1;  // behind the last one comes the first
    Service<EnvCore::Activities::Stats::IActivityRoundsTracker> _roundsTracker;

    BOOST_DESCRIBE_CLASS(EndlessStageActivity, (EnvCore::Activities::Activity), (), (),
                         (_activityBootOperation, _levelStartOperation, _levelFinishedOperation,
                          _stageFactory, _levelsCount, _roundsTracker))
};

PLATFORM_REGISTER(EndlessStageActivity)

}  // namespace Olm_Core::Templates::Base

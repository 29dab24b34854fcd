#include "activity_framework/base/Operation.h"
#include "app/activities/Activity.h"

namespace Olm_Core::Templates::Base {

using Operations::Operation;
using Operations::SafeExecute;

// Plays its game-loop operations in turn, each of them a round, until the activity is finished.
class StaticActivity : public EnvCore::Activities::Activity {
    Task<> Process(CancellationToken ct) override {
        co_await SafeExecute(_activityBootOperation, ct);
        if (_gameLoopOperations.empty()) co_return;
        FramePace pace;
        for (size_t round = 0; !ct.IsCancelled(); ++round) {
            _roundsTracker->Increment();
            co_await SafeExecute(_gameLoopOperations[round % _gameLoopOperations.size()], ct);
            co_await pace.Next();
        }
    }

    // The objects go in this frame: nothing behind its first wait is played.
    void OnFinish() override { Operations::Start(_activityFinishedOperation, Lifetime()); }

    Ref<Operation> _activityBootOperation;
    std::vector<Ref<Operation>> _gameLoopOperations;
    Ref<Operation> _activityFinishedOperation;
    Service<EnvCore::Activities::Stats::IActivityRoundsTracker> _roundsTracker;

    BOOST_DESCRIBE_CLASS(StaticActivity, (EnvCore::Activities::Activity), (), (),
                         (_activityBootOperation, _gameLoopOperations, _activityFinishedOperation,
                          _roundsTracker))
};

PLATFORM_REGISTER(StaticActivity)

}  // namespace Olm_Core::Templates::Base

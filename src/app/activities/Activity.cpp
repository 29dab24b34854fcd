/*
 * Runs an activity's process once and turns the way it ended into a result. Finish can also be
 * called from outside while the process runs: it publishes the result and cancels the process,
 * after which Boot comes to its own end.
 */
#include "app/activities/Activity.h"

#include <algorithm>

PLATFORM_REGISTER(Olm_Core::EnvCore::Activities::Activity)

namespace Olm_Core::EnvCore::Activities {

Task<ActivityResult> Activity::Boot(CancellationToken cancellationToken) {
    _completionSource = {};
    // Linked to the caller's token, so the process is cancelled by the caller as well as by
    // Finish.
    _cancellationTokenSource.emplace({cancellationToken});
    _result.reset();

    ActivityFinishReason reason = ActivityFinishReason::Completed;
    try {
        co_await Process(_cancellationTokenSource->Token());
    } catch (const OperationCancelled&) {
        reason = ActivityFinishReason::ExternalHalt;
    } catch (...) {
        Log::CurrentException(fmt::format("Exception during processing of activity {}", NameOf(this)));
        reason = ActivityFinishReason::Exception;
    }
    const ActivityResult result = Finish(reason);
    OnFinish();
    co_return result;
}

ActivityResult Activity::Finish(ActivityFinishReason reason) {
    // Without a tracker one round is counted, and a tracker that says 0 is also raised to 1 below.
    const int32_t rounds = _activityRoundsTracker ? _activityRoundsTracker->Rounds() : 1;
    // Taken out before it is cancelled, so a Finish that is called again finds no source to
    // cancel.
    if (const auto source = std::exchange(_cancellationTokenSource, std::nullopt)) source->Cancel();
    _result = ActivityResult{std::max(rounds, 1), reason};
    const ActivityResult result = *_result;
    _completionSource.Complete(result);
    return result;
}

}  // namespace Olm_Core::EnvCore::Activities

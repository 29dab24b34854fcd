#pragma once

#include <optional>
#include <vector>

#include "app/activities/IActivityRoundsTracker.h"

namespace Olm_Core::EnvCore::Activities {

enum class ActivityFinishReason {
    Exited = 0,        // the activity ended itself, as when the child leaves it
    Completed = 1,     // its process returned
    ExternalHalt = 2,  // cancelled, or stopped by the manager
    Exception = 3,
};
BOOST_DESCRIBE_ENUM(ActivityFinishReason, Exited, Completed, ExternalHalt, Exception)

struct ActivityResult {
    int32_t rounds = 0;
    ActivityFinishReason finishReason = ActivityFinishReason::Exited;
};

// For those who have started it. It answers also when the activity's objects have gone.
class IActivity {
public:
    virtual ~IActivity() = default;
    virtual Task<ActivityResult> WaitForCompletion() = 0;
    virtual std::optional<ActivityResult> Result() const = 0;
};

// For those who play a part in it.
class IActivityHandle {
public:
    virtual ~IActivityHandle() = default;
    virtual ActivityResult Finish(ActivityFinishReason reason) = 0;
};

// The root of everything that is played: it lasts as long as its process, or until somebody finishes it.
class Activity : public Behaviour, public IActivity, public IActivityHandle {
public:
    Task<ActivityResult> Boot(CancellationToken cancellationToken);

    // Tells those who wait for the completion at once. The process learns it as a cancellation.
    ActivityResult Finish(ActivityFinishReason reason) override;

    // Also given after the end: the first result.
    Task<ActivityResult> WaitForCompletion() override { return _completionSource.Result(); }
    std::optional<ActivityResult> Result() const override { return _result; }

protected:
    virtual Task<> Process(CancellationToken cancellationToken) = 0;
    virtual void OnFinish() {}

private:
    Service<Stats::IActivityRoundsTracker> _activityRoundsTracker;
    CompletionSource<ActivityResult> _completionSource;
    std::optional<CancellationSource> _cancellationTokenSource;
    std::optional<ActivityResult> _result;

    BOOST_DESCRIBE_CLASS(Activity, (Behaviour), (Finish), (), (_activityRoundsTracker))
};

}  // namespace Olm_Core::EnvCore::Activities

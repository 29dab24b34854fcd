#pragma once

#include "app/activities/Activity.h"

// What turns a scene of the older libraries into an activity.

namespace Varrow::Tindle::LegacySupport::Activities {

using Olm_Core::EnvCore::Activities::Activity;
using Olm_Core::EnvCore::Activities::ActivityFinishReason;

// Counts the rounds of all older activities, one after the other.
class IDeprecatedActivityRoundCounter : public Olm_Core::EnvCore::Activities::Stats::IActivityRoundsTracker {
};

class DeprecatedActivityInstaller : public Installer {
public:
    void InstallBindings(Container& container) override;

private:
    BOOST_DESCRIBE_CLASS(DeprecatedActivityInstaller, (Installer), (), (), ())
};

// Lasts until the child leaves it.
class DynamicDeprecatedActivityWrapperActivity : public Activity {
public:
    void StopActivity() { Finish(ActivityFinishReason::Exited); }

protected:
    Task<> Process(CancellationToken cancellationToken) override;

private:
    BOOST_DESCRIBE_CLASS(DynamicDeprecatedActivityWrapperActivity, (Activity), (StopActivity), (), ())
};

}  // namespace Varrow::Tindle::LegacySupport::Activities

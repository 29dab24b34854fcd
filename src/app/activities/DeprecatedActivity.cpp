/*
 * Puts an older scene's activity and its round counter into the container, and provides an
 * activity that runs until it is told to stop.
 */
#include "app/activities/DeprecatedActivity.h"

PLATFORM_REGISTER(Varrow::Tindle::LegacySupport::Activities::DeprecatedActivityInstaller)
PLATFORM_REGISTER(Varrow::Tindle::LegacySupport::Activities::DynamicDeprecatedActivityWrapperActivity)

namespace Varrow::Tindle::LegacySupport::Activities {

using Olm_Core::EnvCore::Activities::IActivityHandle;
using Olm_Core::EnvCore::Activities::Stats::IActivityRoundsTracker;

void DeprecatedActivityInstaller::InstallBindings(Container& container) {
    container.Bind<Activity, IActivityHandle>().Instance(Object().Find<Activity>());
    // Asks the container at resolve time, so the counter may be bound after this. The lambda holds
    // the container by reference.
    container.Bind<IActivityRoundsTracker>().From(
        [&container](const Request&) { return container.Resolve<IDeprecatedActivityRoundCounter>(); });
}

Task<> DynamicDeprecatedActivityWrapperActivity::Process(CancellationToken cancellationToken) {
    // The predicate is never true, so only the token can end this wait.
    co_await WaitUntil([] { return false; }, cancellationToken);
}

}  // namespace Varrow::Tindle::LegacySupport::Activities

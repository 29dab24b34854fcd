/*
 * Reports the end of a physics round as one event, built from the activity that is current at that
 * moment. The activity's identifier is looked up in the catalogue under the theme tag, and what
 * comes back is handed to the event.
 */
#include "activity_framework/base/Operation.h"
#include "app/activities/ActivityManager.h"
#include "app/analytics/Events.h"
#include "app/catalogue/ActivityCatalogueProvider.h"

namespace Varrow::Tindle::Tindle::Runtime::Templates::Operations::Physics {

using Olm_Core::Templates::Base::Operations::Operation;

// Tells the analytics that a round of a physics activity is over.
class PhysicsAnalyticsRoundFinishedOperation : public Operation {
    void Do() override {
        // Asked anew at each run, since the operation keeps nothing of the activity. Without a
        // current one the error is logged and no event fires.
        const auto activity = _activityManager->CurrentActivityData();
        if (!activity)
            return Log::Error("Failed to send the PhysicsEndEvent, current activity is not running.");
        _physicsEndEvent->Fire(_activityCatalogueProvider->GetActivityCatalogueByTag(
            activity->Identificator(), Activities::CatalogueTags::Theme));
    }

    Service<Activities::ActivityCatalogueProvider> _activityCatalogueProvider;
    Service<Olm_Core::EnvCore::Activities::IActivityManager> _activityManager;
    Service<Activities::Events::PhysicsEndEvent> _physicsEndEvent;

    BOOST_DESCRIBE_CLASS(PhysicsAnalyticsRoundFinishedOperation, (Operation), (), (),
                         (_activityCatalogueProvider, _activityManager, _physicsEndEvent))
};

PLATFORM_REGISTER(PhysicsAnalyticsRoundFinishedOperation)

}  // namespace Varrow::Tindle::Tindle::Runtime::Templates::Operations::Physics

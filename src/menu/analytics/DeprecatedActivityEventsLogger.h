#pragma once

#include "app/activities/ActivityManager.h"
#include "app/activities/DeprecatedActivity.h"
#include "app/catalogue/ActivityCatalogueProvider.h"
#include "backend/auth/IGamingServicesFactory.h"
#include "backend/progress/ActivityProgressTracker.h"
#include "core/app/ActivityRoundCompletedSignal.h"
#include "platform/services/SignalBus.h"

namespace Varrow::Tindle::Activities::Events {

// Counts the rounds of the older activities, and every activity that ends as one more step of the child's
// progress.
class DeprecatedActivityEventsLogger : public LegacySupport::Activities::IDeprecatedActivityRoundCounter,
                                       public Living {
public:
    DeprecatedActivityEventsLogger(Ref<SignalBus> signalBus,
                                   Ref<Olm_Core::EnvCore::Activities::IActivityManager> activityManager);

    int32_t Rounds() const override { return _rounds; }
    void Increment() override { ++_rounds; }

private:
    Task<> TrackProgress(std::string themeName, std::string activityType);

    int32_t _rounds = 0;  // of the present activity, or the last one
    Service<Fenn::GameData::IActivityProgressTracker> activityProgressTracker;
    Service<Fenn::GamingService::IGamingServicesFactory> gamingServicesFactory;
    Service<ActivityCatalogueProvider> _activityCatalogueProvider;

    BOOST_DESCRIBE_CLASS(DeprecatedActivityEventsLogger, (), (), (),
                         (activityProgressTracker, gamingServicesFactory, _activityCatalogueProvider))
};

}  // namespace Varrow::Tindle::Activities::Events

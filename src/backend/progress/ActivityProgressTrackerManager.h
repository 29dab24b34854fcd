#pragma once

#include "backend/auth/IGamingServicesFactory.h"
#include "backend/hub/IProjectSettings.h"
#include "backend/progress/ActivityProgressTracker.h"

namespace Fenn::GameData {

// Finds the progress of whoever plays, each time that may have changed: on this device or on the backend.
class ActivityProgressTrackerManager : public platform::Living {
public:
    ActivityProgressTrackerManager(platform::Ref<GamingService::IGamingServicesFactory> gamingServicesFactory,
                                   platform::Ref<IActivityProgressTracker> activityProgressTracker);

    // Changes reported before wait for this.
    void InternalInitialize(platform::Ref<BackendHub::IProjectSettings> settings);

private:
    platform::Task<> SwitchToCurrentUser();

    platform::Ref<GamingService::IGamingServicesFactory> gamingServicesFactory;
    platform::Ref<IActivityProgressTracker> activityProgressTracker;
    platform::Ref<BackendHub::IProjectSettings> projectSettings;
    int lastRun = 0;  // only the newest run has an effect
};

}  // namespace Fenn::GameData

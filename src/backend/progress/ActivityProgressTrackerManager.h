#pragma once

#include "backend/api/IProjectSettings.h"
#include "backend/auth/IGamingServicesFactory.h"
#include "backend/progress/ActivityProgressTracker.h"

namespace Fenn::GameData {

// Finds the progress of whoever plays, each time that may have changed: on this device or on the backend.
class ActivityProgressTrackerManager : public Living {
public:
    ActivityProgressTrackerManager(Ref<GamingService::IGamingServicesFactory> gamingServicesFactory,
                                   Ref<IActivityProgressTracker> activityProgressTracker);

    // Changes reported before wait for this.
    void InternalInitialize(Ref<BackendHub::IProjectSettings> settings);

private:
    Task<> SwitchToCurrentUser();

    Ref<GamingService::IGamingServicesFactory> gamingServicesFactory;
    Ref<IActivityProgressTracker> activityProgressTracker;
    Ref<BackendHub::IProjectSettings> projectSettings;
    int lastRun = 0;  // only the newest run has an effect
};

}  // namespace Fenn::GameData

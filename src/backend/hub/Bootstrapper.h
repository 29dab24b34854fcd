#pragma once

#include "backend/analytics/IAnalyticServiceFactory.h"
#include "backend/auth/IGamingServicesFactory.h"
#include "backend/hub/IProjectSettings.h"
#include "backend/progress/ActivityProgressTrackerManager.h"

namespace Fenn::BackendHub {

// Starts all that talks to the backend, once the settings are known.
class IBootstrapper {
public:
    virtual ~IBootstrapper() = default;

    // Once in a run of the app. Nobody waits for its end; the backend's services exist when it first waits.
    virtual platform::Task<> Bootstrap(platform::Ref<IProjectSettings> projectSettings) = 0;
};

class Bootstrapper : public IBootstrapper, public platform::Living {
public:
    // From here on no change of the account is missed.
    Bootstrapper(platform::Ref<GamingService::IGamingServicesFactory> gamingServicesFactory,
                 platform::Ref<Analytic::IAnalyticServiceFactory> analyticServiceFactory,
                 platform::Ref<GameData::IActivityProgressTracker> activityProgressTracker,
                 platform::Ref<Foundation::Storage::IStorageManager> storageManager);

    platform::Task<> Bootstrap(platform::Ref<IProjectSettings> projectSettings) override;

private:
    platform::Task<> StartBackendClient(platform::Ref<IProjectSettings> projectSettings);

    platform::Ref<GamingService::IGamingServicesFactory> gamingServicesFactory;
    platform::Ref<Analytic::IAnalyticServiceFactory> analyticServiceFactory;
    platform::Ref<Foundation::Storage::IStorageManager> storageManager;
    std::shared_ptr<GameData::ActivityProgressTrackerManager> activityProgressTrackerManager;
    std::shared_ptr<Networking::IDataSender> dataSender;  // these two none before the start
    std::shared_ptr<Foundation::ISessionTimeTracker> sessionTimeTracker;
};

}  // namespace Fenn::BackendHub

#pragma once

#include "backend/analytics/IAnalyticServiceFactory.h"
#include "backend/api/IProjectSettings.h"
#include "backend/auth/IGamingServicesFactory.h"
#include "backend/progress/ActivityProgressTrackerManager.h"

namespace Fenn::BackendHub {

// Starts all that talks to the backend, once the settings are known.
class IBootstrapper {
public:
    virtual ~IBootstrapper() = default;

    // Once in a run of the app. Nobody waits for its end; the backend's services exist when it first waits.
    virtual Task<> Bootstrap(Ref<IProjectSettings> projectSettings) = 0;

    // From the settings; for those that come later.
    virtual void UpdateLinks(const IProjectSettings& projectSettings) = 0;
};

class Bootstrapper : public IBootstrapper, public Living {
public:
    // From here on no change of the account is missed.
    Bootstrapper(Ref<GamingService::IGamingServicesFactory> gamingServicesFactory,
                 Ref<Analytic::IAnalyticServiceFactory> analyticServiceFactory,
                 Ref<GameData::IActivityProgressTracker> activityProgressTracker,
                 Ref<Foundation::Storage::IStorageManager> storageManager);

    Task<> Bootstrap(Ref<IProjectSettings> projectSettings) override;
    void UpdateLinks(const IProjectSettings& projectSettings) override;

private:
    Task<> StartProgress(Ref<IProjectSettings> projectSettings);
    Task<> StartBackendClient(Ref<IProjectSettings> projectSettings);

    Ref<GamingService::IGamingServicesFactory> gamingServicesFactory;
    Ref<Analytic::IAnalyticServiceFactory> analyticServiceFactory;
    Ref<Foundation::Storage::IStorageManager> storageManager;
    std::shared_ptr<GameData::ActivityProgressTrackerManager> activityProgressTrackerManager;
    std::shared_ptr<Networking::IDataSender> dataSender;  // these two none before the start
    std::shared_ptr<Foundation::ISessionTimeTracker> sessionTimeTracker;
};

}  // namespace Fenn::BackendHub

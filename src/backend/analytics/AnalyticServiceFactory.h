#pragma once

#include "backend/analytics/AnalyticService.h"

namespace Varrow::Tindle {

// Passes the app's events on to the analytics service, which comes some time after the first of them.
class AnalyticServiceFactory : public Fenn::Analytic::IAnalyticServiceFactory,
                               public Olm_Core::EnvCore::Analytics::IAnalyticsAdapter,
                               public Living {
public:
    void InternalInitialize(
        std::shared_ptr<const Fenn::Analytic::AnalyticSettings> analyticSettings,
        Ref<Fenn::Networking::IDataSender> dataSender,
        Ref<Fenn::Foundation::ISessionTimeTracker> sessionTimeTracker,
        std::shared_ptr<Fenn::Analytic::IAnalyticsGlobalParamsQuery> analyticsGlobalParamsQuery,
        Ref<Fenn::Foundation::Storage::IStorageManager> storageManager) override;
    Task<Ref<Fenn::Analytic::IAnalyticService>> GetService() override;

    void Fire(const Olm_Core::EnvCore::Analytics::AnalyticParameters& parameters) override;

private:
    Task<> FireAsync(Olm_Core::EnvCore::Analytics::AnalyticParameters parameters);

    std::shared_ptr<Fenn::Analytic::AnalyticService> analyticService;  // none until it is made
};

}  // namespace Varrow::Tindle

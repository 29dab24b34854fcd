#include "backend/analytics/AnalyticServiceFactory.h"

#include "platform/tasks/Waits.h"

namespace Varrow::Tindle {

using namespace Fenn::Analytic;
using Olm_Core::EnvCore::Analytics::AnalyticParameters;

void AnalyticServiceFactory::InternalInitialize(
    std::shared_ptr<const AnalyticSettings> analyticSettings, Ref<Fenn::Networking::IDataSender> dataSender,
    Ref<Fenn::Foundation::ISessionTimeTracker> sessionTimeTracker,
    std::shared_ptr<IAnalyticsGlobalParamsQuery> analyticsGlobalParamsQuery,
    Ref<Fenn::Foundation::Storage::IStorageManager> storageManager) {
    analyticService =
        std::make_shared<AnalyticService>(dataSender, std::move(analyticSettings), sessionTimeTracker,
                                          std::move(analyticsGlobalParamsQuery), storageManager);
}

Task<Ref<IAnalyticService>> AnalyticServiceFactory::GetService() {
    if (!analyticService) co_await WaitUntil([this] { return analyticService != nullptr; });
    co_return analyticService;
}

void AnalyticServiceFactory::Fire(const AnalyticParameters& parameters) { Detach(FireAsync(parameters)); }

Task<> AnalyticServiceFactory::FireAsync(AnalyticParameters parameters) {
    co_await GetService();
    analyticService->Fire(parameters);
}

}  // namespace Varrow::Tindle

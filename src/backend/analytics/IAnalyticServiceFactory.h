#pragma once

#include <memory>

#include "backend/analytics/AnalyticSettings.h"
#include "backend/analytics/IAnalyticService.h"
#include "backend/http/IDataSender.h"
#include "core/storage/StorageManager.h"
#include "presentation/utils/ISessionTimeTracker.h"

namespace Fenn::Analytic {

// Whose events these are; asked once for each event.
class IAnalyticsGlobalParamsQuery {
public:
    virtual ~IAnalyticsGlobalParamsQuery() = default;
    virtual int32_t UserId() const = 0;     // 0 when there is none
    virtual int32_t AccountId() const = 0;  // 0 when there is none
};

class IAnalyticServiceFactory {
public:
    virtual ~IAnalyticServiceFactory() = default;

    // Makes the one service.
    virtual void InternalInitialize(std::shared_ptr<const AnalyticSettings> analyticSettings,
                                    Ref<Networking::IDataSender> dataSender,
                                    Ref<Foundation::ISessionTimeTracker> sessionTimeTracker,
                                    std::shared_ptr<IAnalyticsGlobalParamsQuery> analyticsGlobalParamsQuery,
                                    Ref<Foundation::Storage::IStorageManager> storageManager) = 0;

    // Waits until it is made.
    virtual Task<Ref<IAnalyticService>> GetService() = 0;
};

}  // namespace Fenn::Analytic

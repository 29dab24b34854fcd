#pragma once

#include "backend/analytics/IAnalyticServiceFactory.h"
#include "backend/auth/IGamingServicesFactory.h"

namespace Fenn::Analytic {

class AnalyticsGlobalParamsQuery : public IAnalyticsGlobalParamsQuery {
public:
    explicit AnalyticsGlobalParamsQuery(Ref<GamingService::IGamingServicesFactory> factory)
        : gamingServicesFactory(std::move(factory)) {}

    int32_t UserId() const override { return gamingServicesFactory->UserId(); }
    int32_t AccountId() const override { return gamingServicesFactory->AccountId(); }

private:
    Ref<GamingService::IGamingServicesFactory> gamingServicesFactory;
};

}  // namespace Fenn::Analytic

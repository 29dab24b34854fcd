#pragma once

#include "backend/analytics/IAnalyticsAdapter.h"
#include "platform/services/Container.h"

namespace Olm_Core::EnvCore::Analytics {

// An event of the app. Everybody who has one injected gets his own.
class IAnalyticEvent {
public:
    virtual ~IAnalyticEvent() = default;
};

class IAnalyticsService {
public:
    virtual ~IAnalyticsService() = default;
    virtual void FireEvent(const AnalyticParameters& parameters) = 0;
};

class AnalyticsService : public IAnalyticsService {
public:
    explicit AnalyticsService(std::vector<Ref<IAnalyticsAdapter>> adapters)
        : _adapters(std::move(adapters)) {}

    void FireEvent(const AnalyticParameters& parameters) override {
        for (const Ref<IAnalyticsAdapter>& adapter : _adapters) adapter->Fire(parameters);
    }

private:
    std::vector<Ref<IAnalyticsAdapter>> _adapters;
};

// Binds the service, and all events that the program has.
namespace AnalyticsEventsInstaller {
void Install(Container& container);
}

}  // namespace Olm_Core::EnvCore::Analytics

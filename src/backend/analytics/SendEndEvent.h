#pragma once

#include "backend/analytics/EndEvents.h"
#include "backend/analytics/IAnalyticServiceFactory.h"

namespace Fenn::Analytic {

// Waits for the service by itself, also when the activity has gone.
template <class EndEvent>
Task<> SendEndEvent(Ref<IAnalyticServiceFactory> factory, EndEvent record) {
    const auto service = co_await factory->GetService();
    service->LogEvent(record);
}

}  // namespace Fenn::Analytic

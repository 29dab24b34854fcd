/*
 * Binds the analytics service under its interface, then every event type that the registry lists
 * as an IAnalyticEvent.
 */
#include "app/analytics/AnalyticsService.h"

namespace Olm_Core::EnvCore::Analytics {

void AnalyticsEventsInstaller::Install(Container& container) {
    container.Bind<AnalyticsService, IAnalyticsService>();
    for (const Type* const event : Registry::DerivedFrom<IAnalyticEvent>()) container.BindRegistered(*event);
}

}  // namespace Olm_Core::EnvCore::Analytics

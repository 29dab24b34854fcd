#include "backend/analytics/AnalyticSettings.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(Fenn::Analytic::RetrySettings)
PLATFORM_REGISTER(Fenn::Analytic::AnalyticSettings)

namespace Fenn::Analytic {

void Mark(Marks<AnalyticSettings>& marks) { marks(&AnalyticSettings::basicAuthHeader).NotInJson(); }

}  // namespace Fenn::Analytic

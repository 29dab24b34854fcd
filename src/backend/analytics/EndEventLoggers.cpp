#include "backend/analytics/EndEventLoggers.h"

#include "backend/analytics/EndEvents.h"
#include "platform/description/Register.h"

PLATFORM_REGISTER(Fenn::Analytic::RunnerEndEventLogger)
PLATFORM_REGISTER(Fenn::Analytic::SortEndEventLogger)
PLATFORM_REGISTER(Fenn::Analytic::TraceEndEventLogger)

namespace Fenn::Analytic {

using ThemeViewEventExtension::Value;

Task<> RunnerEndEventLogger::ReportEvent() {
    const Ref<IAnalyticService> service = co_await analyticServiceFactory->GetService();
    service->LogEvent(RunnerEndEvent{.Theme = Value(Theme), .Collected = Collected});
}

Task<> SortEndEventLogger::ReportEvent() {
    const Ref<IAnalyticService> service = co_await analyticServiceFactory->GetService();
    service->LogEvent(
        SortEndEvent{.Theme = Value(Theme), .Name = Name, .SortAttempts = SortAttempts, .Sorts = Sorts});
}

Task<> TraceEndEventLogger::ReportEvent() {
    const Ref<IAnalyticService> service = co_await analyticServiceFactory->GetService();
    service->LogEvent(TraceEndEvent{.Theme = Value(Theme),
                                    .ShapesAttempted = ShapesAttempted,
                                    .ShapesCompleted = ShapesCompleted,
                                    .Shapes = Shapes,
                                    .Randoms = Randoms});
}

}  // namespace Fenn::Analytic

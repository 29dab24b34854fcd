#include "backend/analytics/EndEventLoggers.h"

#include "backend/analytics/EndEvents.h"
#include "platform/description/Register.h"

PLATFORM_REGISTER(Fenn::Analytic::RunnerEndEventLogger)
PLATFORM_REGISTER(Fenn::Analytic::SortEndEventLogger)
PLATFORM_REGISTER(Fenn::Analytic::TraceEndEventLogger)

namespace Fenn::Analytic {

using ThemeViewEventExtension::Value;

void Mark(platform::Marks<RunnerEndEventLogger>& marks) {
    marks(&RunnerEndEventLogger::analyticServiceFactory).Injected();
}
void Mark(platform::Marks<SortEndEventLogger>& marks) {
    marks(&SortEndEventLogger::analyticServiceFactory).Injected();
}
void Mark(platform::Marks<TraceEndEventLogger>& marks) {
    marks(&TraceEndEventLogger::analyticServiceFactory).Injected();
}

platform::Task<> RunnerEndEventLogger::ReportEvent() {
    const platform::Ref<IAnalyticService> service = co_await analyticServiceFactory->GetService();
    service->LogEvent(RunnerEndEvent{.Theme = Value(Theme), .Collected = Collected});
}

platform::Task<> SortEndEventLogger::ReportEvent() {
    const platform::Ref<IAnalyticService> service = co_await analyticServiceFactory->GetService();
    service->LogEvent(
        SortEndEvent{.Theme = Value(Theme), .Name = Name, .SortAttempts = SortAttempts, .Sorts = Sorts});
}

platform::Task<> TraceEndEventLogger::ReportEvent() {
    const platform::Ref<IAnalyticService> service = co_await analyticServiceFactory->GetService();
    service->LogEvent(TraceEndEvent{.Theme = Value(Theme),
                                    .ShapesAttempted = ShapesAttempted,
                                    .ShapesCompleted = ShapesCompleted,
                                    .Shapes = Shapes,
                                    .Randoms = Randoms});
}

}  // namespace Fenn::Analytic

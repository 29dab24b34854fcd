#pragma once

#include "backend/analytics/IAnalyticServiceFactory.h"
#include "backend/analytics/ThemeViewEvent.h"
#include "platform/objects/Behaviour.h"

// Components that report the end of a round with values from the scene, when one of its events asks for it.
// They wait for the analytics service by themselves.

namespace Fenn::Analytic {

class RunnerEndEventLogger : public platform::Behaviour {
public:
    platform::Task<> ReportEvent();

    ThemeViewEvent Theme = ThemeViewEvent::WHEELS;
    int32_t Collected = 0;

private:
    platform::Ref<IAnalyticServiceFactory> analyticServiceFactory;

    BOOST_DESCRIBE_CLASS(RunnerEndEventLogger, (platform::Behaviour), (ReportEvent, Theme, Collected), (),
                         (analyticServiceFactory))
    friend void Mark(platform::Marks<RunnerEndEventLogger>& marks);
};

class SortEndEventLogger : public platform::Behaviour {
public:
    platform::Task<> ReportEvent();

    ThemeViewEvent Theme = ThemeViewEvent::WHEELS;
    std::string Name;
    int32_t SortAttempts = 0;
    int32_t Sorts = 0;

private:
    platform::Ref<IAnalyticServiceFactory> analyticServiceFactory;

    BOOST_DESCRIBE_CLASS(SortEndEventLogger, (platform::Behaviour),
                         (ReportEvent, Theme, Name, SortAttempts, Sorts), (), (analyticServiceFactory))
    friend void Mark(platform::Marks<SortEndEventLogger>& marks);
};

class TraceEndEventLogger : public platform::Behaviour {
public:
    platform::Task<> ReportEvent();

    ThemeViewEvent Theme = ThemeViewEvent::WHEELS;
    int32_t ShapesAttempted = 0;
    int32_t ShapesCompleted = 0;
    int32_t Shapes = 0;
    int32_t Randoms = 0;

private:
    platform::Ref<IAnalyticServiceFactory> analyticServiceFactory;

    BOOST_DESCRIBE_CLASS(TraceEndEventLogger, (platform::Behaviour),
                         (ReportEvent, Theme, ShapesAttempted, ShapesCompleted, Shapes, Randoms), (),
                         (analyticServiceFactory))
    friend void Mark(platform::Marks<TraceEndEventLogger>& marks);
};

}  // namespace Fenn::Analytic

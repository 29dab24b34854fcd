#pragma once

#include "backend/analytics/IAnalyticServiceFactory.h"
#include "backend/analytics/ThemeViewEvent.h"
#include "platform/objects/Behaviour.h"

// Components that report the end of a round with values from the scene, when one of its events asks for it.
// They wait for the analytics service by themselves.

namespace Fenn::Analytic {

class RunnerEndEventLogger : public Behaviour {
public:
    Task<> ReportEvent();

    ThemeViewEvent Theme = ThemeViewEvent::WHEELS;
    int32_t Collected = 0;

private:
    Service<IAnalyticServiceFactory> analyticServiceFactory;

    BOOST_DESCRIBE_CLASS(RunnerEndEventLogger, (Behaviour), (ReportEvent, Theme, Collected), (),
                         (analyticServiceFactory))
};

class SortEndEventLogger : public Behaviour {
public:
    Task<> ReportEvent();

    ThemeViewEvent Theme = ThemeViewEvent::WHEELS;
    std::string Name;
    int32_t SortAttempts = 0;
    int32_t Sorts = 0;

private:
    Service<IAnalyticServiceFactory> analyticServiceFactory;

    BOOST_DESCRIBE_CLASS(SortEndEventLogger, (Behaviour), (ReportEvent, Theme, Name, SortAttempts, Sorts), (),
                         (analyticServiceFactory))
};

class TraceEndEventLogger : public Behaviour {
public:
    Task<> ReportEvent();

    ThemeViewEvent Theme = ThemeViewEvent::WHEELS;
    int32_t ShapesAttempted = 0;
    int32_t ShapesCompleted = 0;
    int32_t Shapes = 0;
    int32_t Randoms = 0;

private:
    Service<IAnalyticServiceFactory> analyticServiceFactory;

    BOOST_DESCRIBE_CLASS(TraceEndEventLogger, (Behaviour),
                         (ReportEvent, Theme, ShapesAttempted, ShapesCompleted, Shapes, Randoms), (),
                         (analyticServiceFactory))
};

}  // namespace Fenn::Analytic

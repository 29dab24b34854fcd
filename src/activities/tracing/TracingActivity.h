#pragma once

#include "app/loading/SceneLoader.h"
#include "backend/analytics/SendEndEvent.h"
#include "backend/analytics/ThemeViewEvent.h"
#include "engines/tracing/PathTracer.h"
#include "platform/services/SignalBus.h"
#include "presentation/utils/ActionBasedInactivityHandler.h"

namespace Varrow::Tindle::Tracing {

// Has a child trace one shape after the other, each of which is a round. It helps a child that does nothing,
// and reports how it went.
class TracingActivity : public Fenn::TraceCore::PathTracer {
public:
    void OnWake() override;
    void OnUpdate() override;

protected:
    // Those without a stroke are left out, the others wait out of sight.
    template <class Shape>
    static void Prepare(std::vector<Ref<Shape>>& shapes) {
        for (const Ref<Shape>& shape : shapes) shape->Object().SetActive(false);
        std::erase_if(shapes, [](const Ref<Shape>& shape) { return !shape->HasPaths(); });
    }

    // Holds the idle clock at zero.
    virtual bool IsChildBusy() const { return ActivityTracing() && IsFingerDown(); }
    virtual Task<> PlayInactivity() = 0;  // until the clip is over

    void EndRound();  // and rests until the idle clock is started again

    // With the counts of the shape in play.
    template <class Record>
    void Report(Record record) {
        record.Theme = Fenn::Analytic::ThemeViewEventExtension::Value(theme);
        record.Attempts = TraceAttempts;
        record.Successes = SuccessfulTraceAttempts;
        Ignore(Fenn::Analytic::SendEndEvent(analyticServiceFactory, std::move(record)));
    }
    template <class Record>
    void ReportOnce(std::optional<Record>& record) {
        if (record) Report(*std::exchange(record, std::nullopt));
    }

    Service<Fenn::SceneManagement::LoadingScreen> loadingScreen;
    std::shared_ptr<Fenn::Utils::Inactivity::ActionBasedInactivityHandler> inactivityHandler;

private:
    Task<> TriggerInactivityAudio();

    float inactivityTimeout = 0;  // seconds
    Fenn::Analytic::ThemeViewEvent theme = Fenn::Analytic::ThemeViewEvent::WHEELS;
    Service<SignalBus> signalBus;
    Service<Fenn::Analytic::IAnalyticServiceFactory> analyticServiceFactory;

    BOOST_DESCRIBE_CLASS(TracingActivity, (PathTracer), (), (loadingScreen),
                         (inactivityTimeout, theme, signalBus, analyticServiceFactory))
};

}  // namespace Varrow::Tindle::Tracing

#pragma once

#include "app/analytics/AnalyticsService.h"

namespace Varrow::Tindle::Analytics {

// One that is told in three steps: it begins, gets its parameters, and is fired. Only one at a time is under
// way.
class AnalyticEvent : public Olm_Core::EnvCore::Analytics::IAnalyticEvent {
protected:
    using Value = Olm_Core::EnvCore::Analytics::AnalyticValue;

    void Begin(std::string type);
    void Param(const std::string& key, Value value);
    void Fire();

private:
    bool IsLive() const;

    Service<Olm_Core::EnvCore::Analytics::IAnalyticsService> _service;
    bool _liveScope = false;
    std::string _type;
    Olm_Core::EnvCore::Analytics::AnalyticParameters _parameters;

    BOOST_DESCRIBE_CLASS(AnalyticEvent, (), (), (), (_service))
};

}  // namespace Varrow::Tindle::Analytics

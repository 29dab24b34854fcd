/*
 * Collects one event's type and parameters between Begin and Fire, then hands them to the
 * analytics service as a single map. Calls out of turn are logged and dropped.
 */
#include "app/analytics/AnalyticEvent.h"

PLATFORM_REGISTER(Varrow::Tindle::Analytics::AnalyticEvent)

namespace Varrow::Tindle::Analytics {

void AnalyticEvent::Begin(std::string type) {
    if (_liveScope)
        return Log::Error(
            "Event is already processing, please fire previous scope before beginning new one.");
    _liveScope = true;
    _type = std::move(type);
    _parameters = {};
}

void AnalyticEvent::Param(const std::string& key, Value value) {
    if (IsLive()) _parameters[key] = std::move(value);
}

void AnalyticEvent::Fire() {
    if (!IsLive()) return;
    auto parameters = std::exchange(_parameters, {});
    // Written after the parameters, so the type wins over a parameter with the key "event_type".
    parameters["event_type"] = std::exchange(_type, {});
    _liveScope = false;  // before somebody may fail to pass it on
    _service->FireEvent(parameters);
}

bool AnalyticEvent::IsLive() const {
    // Logs as well as answers, so callers just return.
    if (!_liveScope) Log::Error("Event processing is not started.");
    return _liveScope;
}

}  // namespace Varrow::Tindle::Analytics

#pragma once

#include "app/analytics/Events.h"

namespace Varrow::Tindle {

// Counts how often each screen was seen since the app has started.
class ScreenViewCounterService : public Behaviour {
public:
    void ScreenVisited(const std::string& screenName, const std::string& triggeredBy);

private:
    struct ScreenViewVisitData {
        std::string ScreenName;
        int32_t Amount = 0;
        std::string TriggeredBy;
    };

    std::vector<ScreenViewVisitData> _screenVisitData;
    OptionalService<Sessioning::Events::ScreenViewAnalyticEvent> _screenViewEvent;

    BOOST_DESCRIBE_CLASS(ScreenViewCounterService, (Behaviour), (), (), (_screenViewEvent))
};

}  // namespace Varrow::Tindle

/*
 * Keeps one in-memory record per screen name and reports each visit with its running count.
 */
#include "app/analytics/ScreenViewCounterService.h"

PLATFORM_REGISTER(Varrow::Tindle::ScreenViewCounterService)

namespace Varrow::Tindle {

void ScreenViewCounterService::ScreenVisited(const std::string& screenName, const std::string& triggeredBy) {
    auto visit = std::ranges::find(_screenVisitData, screenName, &ScreenViewVisitData::ScreenName);
    // Insert returns a valid iterator even if the vector has moved. The amount starts at 0, so the
    // first visit reports 1.
    if (visit == _screenVisitData.end()) visit = _screenVisitData.insert(visit, {.ScreenName = screenName});
    visit->TriggeredBy = triggeredBy;
    ++visit->Amount;
    if (_screenViewEvent) _screenViewEvent->Fire(screenName, visit->Amount, triggeredBy);
}

}  // namespace Varrow::Tindle

/*
 * Turns the activity manager's two signals into analytics events. The start handler notes the time
 * and fires the start event; the completion handler fires its own event with that same time, so
 * the two can be matched by their activity_start. The catalogue provider supplies the mechanics
 * and theme for both.
 */
#include "app/analytics/ActivityEventsDispatcher.h"

namespace Varrow::Tindle::Analytics {

using Olm_Core::EnvCore::Activities::ActivityLoadMetaData;
using Olm_Core::EnvCore::Activities::ActivityResult;
using Olm_Core::EnvCore::Activities::IActivityInfo;
using Olm_Core::EnvCore::Activities::IActivityManager;

ActivityEventsDispatcher::ActivityEventsDispatcher(
    Ref<Activities::Events::ActivityStartEvent> activityStartEvent,
    Ref<Activities::Events::ActivityCompleteEvent> activityCompleteEvent,
    Ref<IActivityManager> activityManager,
    Ref<Activities::ActivityCatalogueProvider> activityCatalogueProvider)
    : _activityStartEvent(std::move(activityStartEvent)),
      _activityCompleteEvent(std::move(activityCompleteEvent)),
      _activityCatalogueProvider(std::move(activityCatalogueProvider)) {
    // Subscribes last, when the events and the catalogue are already in place for the handlers.
    // The manager itself is not kept.
    activityManager->OnActivityStart().Add(this, &ActivityEventsDispatcher::ActivityStart);
    activityManager->OnActivityComplete().Add(this, &ActivityEventsDispatcher::ActivityComplete);
}

void ActivityEventsDispatcher::ActivityStart(const IActivityInfo& activityInfo,
                                             const ActivityLoadMetaData& metaData) {
    // Taken when the signal arrives, so the load is already over; its length travels separately as
    // loadTime.
    _activityStartTime = The<Clock>().UtcNow();
    const std::string& id = activityInfo.Identificator();
    // The mechanics tag is sent as the event's type. An activity without such a tag sends an empty
    // string.
    _activityStartEvent->Fire(_activityCatalogueProvider->GetActivityCatalogueByTag(id, "mechanics"),
                              _activityCatalogueProvider->GetActivityCatalogueByTag(id, "theme"),
                              metaData.loadTime, _activityStartTime);
}

void ActivityEventsDispatcher::ActivityComplete(const IActivityInfo& activityInfo,
                                                const ActivityResult& result) {
    const std::string& id = activityInfo.Identificator();
    _activityCompleteEvent->Fire(_activityCatalogueProvider->GetActivityCatalogueByTag(id, "mechanics"),
                                 _activityCatalogueProvider->GetActivityCatalogueByTag(id, "theme"),
                                 _activityStartTime, result.rounds);
}

}  // namespace Varrow::Tindle::Analytics

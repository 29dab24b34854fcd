/*
 * Listens to the activity manager for as long as activities start and complete, and passes each
 * signal on as an analytics event. The only state that goes from one handler to the other is the
 * start time, which is enough because the manager runs one activity at a time.
 */
#pragma once

#include "app/activities/ActivityManager.h"
#include "app/analytics/Events.h"
#include "app/catalogue/ActivityCatalogueProvider.h"

namespace Varrow::Tindle::Analytics {

// Tells of each activity that starts, and of each that ends.
class ActivityEventsDispatcher : public Living {
public:
    // Subscribes both private handlers to the manager, so creating the object is all it takes to
    // have events sent.
    ActivityEventsDispatcher(Ref<Activities::Events::ActivityStartEvent> activityStartEvent,
                             Ref<Activities::Events::ActivityCompleteEvent> activityCompleteEvent,
                             Ref<Olm_Core::EnvCore::Activities::IActivityManager> activityManager,
                             Ref<Activities::ActivityCatalogueProvider> activityCatalogueProvider);

private:
    void ActivityStart(const Olm_Core::EnvCore::Activities::IActivityInfo& activityInfo,
                       const Olm_Core::EnvCore::Activities::ActivityLoadMetaData& metaData);
    void ActivityComplete(const Olm_Core::EnvCore::Activities::IActivityInfo& activityInfo,
                          const Olm_Core::EnvCore::Activities::ActivityResult& result);

    Ref<Activities::Events::ActivityStartEvent> _activityStartEvent;
    Ref<Activities::Events::ActivityCompleteEvent> _activityCompleteEvent;
    Ref<Activities::ActivityCatalogueProvider> _activityCatalogueProvider;
    // Written by ActivityStart and read by ActivityComplete; each new start overwrites it.
    DateTime _activityStartTime;
};

}  // namespace Varrow::Tindle::Analytics

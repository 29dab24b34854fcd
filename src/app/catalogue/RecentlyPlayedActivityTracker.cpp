/*
 * Keeps a short history of played activities, stored as identifiers and resolved to activities
 * when asked for. The constructor loads the record; TrackActivity moves an identifier to the
 * front, trims the list and saves it; GetRecentlyPlayedActivities looks the identifiers up through
 * the activity provider.
 */
#include "app/catalogue/RecentlyPlayedActivityTracker.h"

#include "app/catalogue/StoredRecord.h"
#include "platform/description/Register.h"

PLATFORM_REGISTER(Varrow::Tindle::Activities::RecentlyPlayedData)

namespace Varrow::Tindle::Activities {

constexpr const char* RECENTLY_PLAYED_DATA_KEY = "RecentlyPlayedData";

RecentlyPlayedActivityTracker::RecentlyPlayedActivityTracker(
    Ref<Olm_Core::LocalStorage::ILocalStorageService> localStorageService,
    Ref<ActivityInfoProvider> activityInfoProvider)
    : _localStorageService(std::move(localStorageService)),
      _activityInfoProvider(std::move(activityInfoProvider)) {
    Log::Info("[RecentlyPlayedActivityTracker] Loading RecentlyPlayedData");
    // Without a readable record the history starts empty, and nothing is written until the first
    // activity is tracked.
    if (auto stored = FindStored<RecentlyPlayedData>(*_localStorageService, RECENTLY_PLAYED_DATA_KEY))
        _data = std::move(*stored);
    else
        Log::Info("[RecentlyPlayedActivityTracker] Created default RecentlyPlayedData");
}

void RecentlyPlayedActivityTracker::TrackActivity(const IActivityInfo& activity) {
    const std::string& id = activity.Identificator();
    std::vector<std::string>& ids = _data.RecentlyPlayedActivityIds;
    Log::Info("[RecentlyPlayedActivityTracker] TrackActivity: " + id);
    // Erasing before inserting keeps identifiers unique: from a, b, c, tracking c gives c, a, b.
    if (std::erase(ids, id)) Log::Info("[RecentlyPlayedActivityTracker] Activity already tracked: " + id);
    Log::Info("[RecentlyPlayedActivityTracker] Adding activity to recently played: " + id);
    ids.insert(ids.begin(), id);
    if (ids.size() > MaxRecentlyPlayedActivities) {
        Log::Info(
            fmt::format("[RecentlyPlayedActivityTracker] Exceeded max recently played activities ({}), "
                        "removing oldest activity.",
                        MaxRecentlyPlayedActivities));
        // The oldest are at the back, so cutting there drops them. A ninth identifier makes the
        // size 9 and the last one goes; replaying one of eight removes it first, so none is lost.
        ids.resize(MaxRecentlyPlayedActivities);
    }
    _localStorageService->Save(RECENTLY_PLAYED_DATA_KEY, _data);
}

std::vector<std::shared_ptr<RecentlyPlayedActivityTracker::IActivityInfo>>
RecentlyPlayedActivityTracker::GetRecentlyPlayedActivities() const {
    std::vector<std::shared_ptr<IActivityInfo>> activities;
    // An identifier that is not found still adds an entry, so indexes match those of
    // RecentlyPlayedActivitiesIds.
    for (const std::string& id : RecentlyPlayedActivitiesIds())
        activities.push_back(_activityInfoProvider->GetActivity(id));
    return activities;
}

}  // namespace Varrow::Tindle::Activities

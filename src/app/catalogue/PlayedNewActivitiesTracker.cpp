/*
 * Keeps the identifiers of opened new activities in local storage under one key. The constructor
 * loads the record, queries answer from memory, and TrackActivity writes the whole record back
 * when something was added.
 */
#include "app/catalogue/PlayedNewActivitiesTracker.h"

#include "app/catalogue/StoredRecord.h"
#include "platform/description/Register.h"

PLATFORM_REGISTER(Varrow::Tindle::Activities::PlayedNewActivitiesData)

namespace Varrow::Tindle::Activities {

constexpr const char* PLAYED_NEW_ACTIVITIES_DATA_KEY = "PlayedNewActivitiesData";

PlayedNewActivitiesTracker::PlayedNewActivitiesTracker(
    Ref<Olm_Core::LocalStorage::ILocalStorageService> localStorageService)
    : _localStorageService(std::move(localStorageService)) {
    Log::Info("[PlayedNewActivitiesTracker] LoadData");
    if (auto stored =
            FindStored<PlayedNewActivitiesData>(*_localStorageService, PLAYED_NEW_ACTIVITIES_DATA_KEY)) {
        _data = std::move(*stored);
    } else {
        // Reached also when the stored record did not read, so an unreadable one is replaced here
        // by an empty record.
        _localStorageService->Save(PLAYED_NEW_ACTIVITIES_DATA_KEY, _data);
        Log::Info("[PlayedNewActivitiesTracker] LoadData created new PlayedNewActivitiesData");
    }
    Log::Info(fmt::format("[PlayedNewActivitiesTracker] LoadData: data = {} activities loaded.",
                          _data.PlayedNewActivitiesIds.size()));
}

void PlayedNewActivitiesTracker::TrackActivity(const IActivityInfo& activity) {
    // Returning early keeps the identifiers unique and in the order of first opening, and avoids
    // saving an unchanged record.
    if (Has(activity.Identificator())) return;
    _data.PlayedNewActivitiesIds.push_back(activity.Identificator());
    Log::Info(fmt::format("[PlayedNewActivitiesTracker] SaveData: {} activities tracked.",
                          _data.PlayedNewActivitiesIds.size()));
    _localStorageService->Save(PLAYED_NEW_ACTIVITIES_DATA_KEY, _data);
}

bool PlayedNewActivitiesTracker::IsPlayed(const IActivityInfo& activity) const {
    const bool isPlayed = Has(activity.Identificator());
    Log::Info(
        fmt::format("[PlayedNewActivitiesTracker] IsPlayed: {} = {}", activity.Identificator(), isPlayed));
    return isPlayed;
}

// The comparison is exact, so "Farm" and "farm" differ. It is separate from IsPlayed, so
// TrackActivity can test without logging a query.
bool PlayedNewActivitiesTracker::Has(const std::string& id) const {
    return std::ranges::find(_data.PlayedNewActivitiesIds, id) != _data.PlayedNewActivitiesIds.end();
}

}  // namespace Varrow::Tindle::Activities

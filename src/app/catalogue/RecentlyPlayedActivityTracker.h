/*
 * The stored record and the tracker that holds it in memory. The record has identifiers instead of
 * activities, so what an activity contains is looked up anew on each request and is not frozen in
 * storage.
 */
#pragma once

#include "app/catalogue/CatalogueProviders.h"
#include "core/storage/ILocalStorageService.h"

namespace Varrow::Tindle::Activities {

struct RecentlyPlayedData {
    std::vector<std::string> RecentlyPlayedActivityIds;

    BOOST_DESCRIBE_CLASS(RecentlyPlayedData, (), (RecentlyPlayedActivityIds), (), ())
};

// What has been played last, the latest first.
class RecentlyPlayedActivityTracker {
public:
    using ActivityInfoProvider = Olm_Core::EnvCore::Activities::ActivityInfoProvider;
    using IActivityInfo = Olm_Core::EnvCore::Activities::IActivityInfo;

    // The limit is applied when tracking, so a longer stored list keeps its length until then.
    static constexpr size_t MaxRecentlyPlayedActivities = 8;

    RecentlyPlayedActivityTracker(Ref<Olm_Core::LocalStorage::ILocalStorageService> localStorageService,
                                  Ref<ActivityInfoProvider> activityInfoProvider);

    void TrackActivity(const IActivityInfo& activity);

    // With none in the place of an activity that there is no more.
    std::vector<std::shared_ptr<IActivityInfo>> GetRecentlyPlayedActivities() const;
    // The list itself, not a copy; the next TrackActivity changes it and may invalidate iterators
    // into it.
    const std::vector<std::string>& RecentlyPlayedActivitiesIds() const {
        return _data.RecentlyPlayedActivityIds;
    }

private:
    Ref<Olm_Core::LocalStorage::ILocalStorageService> _localStorageService;
    Ref<ActivityInfoProvider> _activityInfoProvider;
    RecentlyPlayedData _data;
};

}  // namespace Varrow::Tindle::Activities

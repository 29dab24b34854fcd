#pragma once

#include "app/catalogue/IActivityInfo.h"
#include "core/storage/ILocalStorageService.h"

namespace Varrow::Tindle::Activities {

struct PlayedNewActivitiesData {
    std::vector<std::string> PlayedNewActivitiesIds;  // in the order in which they were opened

    BOOST_DESCRIBE_CLASS(PlayedNewActivitiesData, (), (PlayedNewActivitiesIds), (), ())
};

// The new activities whose gift has been opened.
class PlayedNewActivitiesTracker {
public:
    using IActivityInfo = Olm_Core::EnvCore::Activities::IActivityInfo;

    explicit PlayedNewActivitiesTracker(
        Ref<Olm_Core::LocalStorage::ILocalStorageService> localStorageService);

    void TrackActivity(const IActivityInfo& activity);
    bool IsPlayed(const IActivityInfo& activity) const;

private:
    bool Has(const std::string& id) const;

    Ref<Olm_Core::LocalStorage::ILocalStorageService> _localStorageService;
    PlayedNewActivitiesData _data;
};

}  // namespace Varrow::Tindle::Activities

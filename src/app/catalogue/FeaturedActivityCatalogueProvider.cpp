/*
 * Turns the identifiers in the remote configuration into activities, in the configured order, and
 * gives up at the first one that is unknown.
 */
#include "app/catalogue/FeaturedActivityCatalogueProvider.h"

namespace Varrow::Tindle::Activities {

bool FeaturedActivityCatalogueProvider::TryCollectFeatureActivities() {
    _featuredActivities.clear();
    const auto config = _remoteConfigProvider ? _remoteConfigProvider->Current() : nullptr;
    if (!config) {
        Log::Info("[FeaturedActivityCatalogueProvider] No current config provider found.");
        return false;
    }
    if (!config->Activities) {
        Log::Error("[FeaturedActivityCatalogueProvider] No activities available");
        return false;
    }
    for (const std::string& id : *config->Activities) {
        const auto activity = _activityInfoProvider->GetActivity(id);
        if (!activity) {
            Log::Error("[FeaturedActivityCatalogueProvider] Couldn't find activity info for " + id);
            // What was found before stays in the list: with "a", "b", "c" and no activity "b", it
            // holds "a" alone, so the result must be checked before the list is read.
            return false;
        }
        _featuredActivities.push_back(activity);
    }
    return true;
}

}  // namespace Varrow::Tindle::Activities

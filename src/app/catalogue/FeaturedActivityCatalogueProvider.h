/*
 * Keeps a list of activities that is filled on request and read separately.
 * TryCollectFeatureActivities has to run first and return true; before that, FeaturedActivities is
 * empty or partial. Each run clears the list and reads the configuration current at that moment,
 * so a changed configuration shows after the next run.
 */
#pragma once

#include "app/catalogue/CatalogueProviders.h"
#include "backend/configs/IConfigProvider.h"
#include "backend/configs/RemoteConfig.h"

namespace Varrow::Tindle::Activities {

// The activities that the remote configuration puts first.
class FeaturedActivityCatalogueProvider {
public:
    using ActivityInfoProvider = Olm_Core::EnvCore::Activities::ActivityInfoProvider;
    using IActivityInfo = Olm_Core::EnvCore::Activities::IActivityInfo;
    using ConfigProvider =
        Olm_Core::EnvCore::Configs::IConfigProvider<Configs::MainMenu::IFeaturedCategoryConfig>;

    FeaturedActivityCatalogueProvider(Ref<ActivityInfoProvider> activityInfoProvider,
                                      Ref<ConfigProvider> remoteConfigProvider)
        : _activityInfoProvider(std::move(activityInfoProvider)),
          _remoteConfigProvider(std::move(remoteConfigProvider)) {}

    // False when the list cannot be used as it stands.
    bool TryCollectFeatureActivities();
    // A reference to the member itself: the next collection changes it under a caller that still
    // holds it.
    const std::vector<std::shared_ptr<IActivityInfo>>& FeaturedActivities() const {
        return _featuredActivities;
    }

private:
    Ref<ActivityInfoProvider> _activityInfoProvider;
    Ref<ConfigProvider> _remoteConfigProvider;
    std::vector<std::shared_ptr<IActivityInfo>> _featuredActivities;
};

}  // namespace Varrow::Tindle::Activities

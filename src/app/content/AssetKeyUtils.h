#pragma once

#include "app/catalogue/ActivityCatalogueProvider.h"
#include "assets/delivery/RemoteResourcesDownloader.h"

// Plans of what to download: key groups in order, each of one key.
namespace Varrow::Tindle::RemoteAssetDelivery::AssetKeyUtils {

using Olm_Core::RemoteAssetDelivery::KeyGroups;

// What everybody needs, then all activities.
KeyGroups GetAssetKeysAsync(const Activities::ActivityCatalogueProvider& activityCatalogueProvider);

// What it takes to launch an activity: its template's key, and its id.
KeyGroups PrepareKeysForActivity(const std::string& templateKey, const std::string& activityId);

// The same groups in the selected language, and in the one that it falls back to, if any.
KeyGroups TransformToLocalizationKeys(const KeyGroups& groups);
KeyGroups TransformToLocalizationFallbackKeys(const KeyGroups& groups);

// Each group is followed by its localised ones; what is left over comes last.
KeyGroups PrepareKeysQueue(KeyGroups assets, KeyGroups localized, KeyGroups fallbacks);

// Brings all groups with the key to the front, the last one first.
void ChangePriorityForKey(KeyGroups& groups, const std::string& key);

}  // namespace Varrow::Tindle::RemoteAssetDelivery::AssetKeyUtils

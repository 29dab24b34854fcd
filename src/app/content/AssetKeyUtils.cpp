/*
 * Builds and reorders the lists of key groups that the downloads follow. A plan of plain keys
 * comes first, two transforms derive its localised and fallback counterparts, and PrepareKeysQueue
 * weaves the three into one. Position is priority, which is why Common and Window lead.
 */
#include "app/content/AssetKeyUtils.h"

#include "app/content/AssetLabels.h"

namespace Varrow::Tindle::RemoteAssetDelivery {

using Activities::ActivityCatalogueProvider;
using AssetKeyUtils::KeyGroups;

KeyGroups AssetKeyUtils::GetAssetKeysAsync(const ActivityCatalogueProvider& activityCatalogueProvider) {
    namespace Tags = Activities::CatalogueTags;
    KeyGroups groups = {{AssetLabels::Common}, {AssetLabels::Window}};
    for (const auto& activity : activityCatalogueProvider.GetActivitiesByTags(Tags::Data, Tags::Activity))
        groups.push_back({activity->Identificator()});
    return groups;
}

KeyGroups AssetKeyUtils::PrepareKeysForActivity(const std::string& templateKey,
                                                const std::string& activityId) {
    return {{AssetLabels::Common}, {AssetLabels::Window}, {templateKey}, {activityId}};
}

KeyGroups AssetKeyUtils::TransformToLocalizationKeys(const KeyGroups& groups) {
    KeyGroups localized;
    for (const auto& keys : groups) localized.push_back(AssetLabels::GetLabelsWithCurrentLocale(keys));
    return localized;
}

KeyGroups AssetKeyUtils::TransformToLocalizationFallbackKeys(const KeyGroups& groups) {
    KeyGroups localized;
    // The fallback depends on the selected locale and not on the group, so the result has as many
    // groups as the input, or none.
    for (const auto& keys : groups)
        if (auto labels = AssetLabels::GetLabelsWithFallbackLocale(keys))
            localized.push_back(std::move(*labels));
    return localized;
}

KeyGroups AssetKeyUtils::PrepareKeysQueue(KeyGroups assets, KeyGroups localized, KeyGroups fallbacks) {
    KeyGroups queue;
    const auto take = [&queue](KeyGroups& from) {
        if (!from.empty()) queue.splice(queue.end(), from, from.begin());
    };
    // Assets A, B with localised a, b and fallbacks x, y give A, a, x, B, b, y. Without fallbacks,
    // take skips the empty list and the order is A, a, B, b.
    while (!assets.empty() && !localized.empty()) {
        take(assets);
        take(localized);
        take(fallbacks);
    }
    for (KeyGroups* rest : {&assets, &localized, &fallbacks}) queue.splice(queue.end(), *rest);
    return queue;
}

void AssetKeyUtils::ChangePriorityForKey(KeyGroups& groups, const std::string& key) {
    // The iterator steps on before the splice, since the moved group's successor is then the
    // former first one. With the key in B and C, the groups A, B, C become B, A, C and then C, B,
    // A.
    for (auto next = groups.begin(); next != groups.end();) {
        const auto group = next++;
        if (std::ranges::find(*group, key) != group->end()) groups.splice(groups.begin(), groups, group);
    }
}

}  // namespace Varrow::Tindle::RemoteAssetDelivery

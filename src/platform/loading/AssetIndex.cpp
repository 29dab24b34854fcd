/*
 * Turns keys into addresses, and addresses into locations with the bundles they depend on.
 * FindLocations gathers the addresses of its keys, merges them as the mode says, and asks
 * LocationOf for each; locations are kept between calls until the catalogues change.
 */
#include "platform/loading/AssetIndex.h"

#include <algorithm>
#include <unordered_set>

#include "platform/assets/Assets.h"
#include "platform/runtime/Runtime.h"

namespace platform {

std::vector<std::string> AssetIndex::FindAddresses(const std::string& key) {
    std::vector<std::string> addresses;
    for (const auto& asset : catalogues.Get().FindAll(key)) addresses.push_back(asset->address);
    if (!addresses.empty()) return addresses;
    // Only a key that the catalogues do not know is put to Assets, which gives one address at
    // most.
    if (std::optional<std::string> other = The<Assets>().Identify(key))
        addresses.push_back(std::move(*other));
    return addresses;
}

AssetLocations AssetIndex::FindLocations(const std::vector<std::string>& keys, MergeMode mode) {
    std::vector<std::string> found;
    for (const std::string& key : keys) {
        std::vector<std::string> own = FindAddresses(key);
        // Compared by place, not by text, so a first key that comes again is merged like the
        // others. With x, y for the first key and y, z for the second, Intersection leaves y,
        // First gives x, y, and otherwise it is x, y, z.
        if (&key == &keys.front()) {
            found = std::move(own);
        } else if (mode == MergeMode::Intersection) {
            const std::unordered_set<std::string_view> common(own.begin(), own.end());
            std::erase_if(found, [&](const std::string& address) { return !common.contains(address); });
        } else {
            const std::unordered_set<std::string> known(found.begin(), found.end());
            std::ranges::copy_if(own, std::back_inserter(found),
                                 [&](const std::string& address) { return !known.contains(address); });
        }
        if (mode == MergeMode::First) break;
    }
    AssetLocations result;
    for (const std::string& address : found) result.push_back(LocationOf(address));
    return result;
}

std::shared_ptr<const AssetLocation> AssetIndex::LocationOf(const std::string& address) {
    const Catalogues& all = catalogues.Get();
    // The exchange gives the edition of the kept locations and stores the present one; if they
    // differ, the bundles in them may be out of date.
    if (std::exchange(edition, catalogues.Edition()) != catalogues.Edition()) locations.clear();
    std::shared_ptr<const AssetLocation>& known = locations[address];
    if (known) return known;
    const auto location = std::make_shared<AssetLocation>(AssetLocation{address, address, {}, {}});
    if (const auto asset = all.FindAsset(address))
        for (const auto& bundle : BundlesOf(all.CollectParts(asset)))
            location->dependencies.push_back(
                std::make_shared<AssetLocation>(AssetLocation{bundle->internalId, bundle->name, {}, bundle}));
    return known = location;
}

}  // namespace platform

#pragma once

#include "platform/loading/CatalogueStore.h"

namespace platform {

// Which assets answer to a key, and where they lie.
class AssetIndex {
public:
    explicit AssetIndex(CatalogueStore& catalogues) : catalogues(catalogues) {}

    std::vector<std::string> FindAddresses(const std::string& key);
    AssetLocations FindLocations(const std::vector<std::string>& keys, MergeMode mode);

private:
    std::shared_ptr<const AssetLocation> LocationOf(const std::string& address);

    CatalogueStore& catalogues;
    std::unordered_map<std::string, std::shared_ptr<const AssetLocation>> locations;
    uint64_t edition = 0;  // of the catalogues that they stand in
};

}  // namespace platform

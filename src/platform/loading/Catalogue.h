#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "platform/base/Guid.h"

namespace platform {

// A file that holds packed assets.
struct PackedBundle {
    std::string name;
    std::string hash;  // of its bytes
    int64_t size = 0;
    std::string internalId;  // a path beside the catalogue, or a web address
};

struct PackedAsset {
    std::string address;
    std::string kind;
    const PackedBundle* bundle = nullptr;
    int64_t offset = 0;
    size_t packedSize = 0;
    size_t size = 0;
    std::vector<uint32_t> labels;            // places in the catalogue's list
    std::vector<const PackedAsset*> uses;    // what must be there before it can be made
    std::vector<std::string> usesElsewhere;  // the same, in other catalogues
};

// What lies in the bundles of one build, in its order, and the keys of each asset.
class Catalogue {
public:
    // An asset or bundle that keeps its catalogue.
    using AssetPointer = std::shared_ptr<const PackedAsset>;
    using BundlePointer = std::shared_ptr<const PackedBundle>;

    // Throws a `FormatError`.
    static std::shared_ptr<const Catalogue> Parse(std::string_view text);
    static std::string Write(std::span<const PackedBundle> bundles, std::span<const std::string> labels,
                             std::span<const PackedAsset> assets);

    const PackedAsset* FindAddress(std::string_view address) const;
    const PackedAsset* FindGuid(const Guid& guid) const;

    // Those that answer to the key, in order.
    std::vector<const PackedAsset*> FindAll(std::string_view key) const;

    std::span<const PackedAsset> Assets() const { return assets; }
    std::span<const PackedBundle> Bundles() const { return bundles; }

private:
    void MakeIndex();

    std::vector<PackedBundle> bundles;
    std::vector<std::string> labels;
    std::vector<PackedAsset> assets;
    std::unordered_map<std::string_view, uint32_t> byAddress;
    std::unordered_map<Guid, uint32_t> byGuid;
    std::unordered_map<std::string_view, std::vector<uint32_t>> byLabel;
};

// All catalogues in use. Where two know an address, the earlier one counts.
class Catalogues {
public:
    void Set(const std::string& id,
             std::shared_ptr<const Catalogue> catalogue);  // behind the others when new
    void Clear() { entries.clear(); }

    // By address or GUID.
    Catalogue::AssetPointer FindAsset(std::string_view key) const;
    std::vector<Catalogue::AssetPointer> FindAll(std::string_view key) const;

    // The asset with all that it takes to make it, each behind what it uses itself.
    std::vector<Catalogue::AssetPointer> CollectParts(const Catalogue::AssetPointer& asset) const;

    void ForEachAddress(const std::function<void(const std::string&)>& visit) const;
    bool NamesBundle(std::string_view hash) const;

private:
    struct Entry {
        std::string id;
        std::shared_ptr<const Catalogue> catalogue;
    };
    std::vector<Entry> entries;
};

}  // namespace platform

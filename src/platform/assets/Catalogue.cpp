/*
 * Reads and writes the list of packed assets and answers searches over one or several such lists.
 * Parse() fills the bundles, labels and assets, links them by pointers into the catalogue's own
 * vectors and then indexes them by address, GUID and label. Catalogues keeps an ordered row of
 * them in which the earlier one wins, and hands out pointers that share ownership of the
 * catalogue, so that a found asset outlives a replacement by Set().
 */
#include "platform/assets/Catalogue.h"

#include <algorithm>
#include <unordered_set>

#include "platform/description/Json.h"

namespace platform {

// { "bundles": [[name, hash, size, internal id], …],
//   "labels": [text, …],
//   "assets": [[address, kind, bundle, offset, packed size, size, [label, …], [used asset, …]], …] }
//
// Bundles, labels and assets are named by their places in the lists, assets of other catalogues by address.

static size_t Place(const Json& value, size_t count) {
    const auto place = value.get<size_t>();
    // Both reading and indexing use these places without a further check, so a wrong one has to
    // stop here.
    if (place >= count) throw FormatError("The catalogue names something that it does not list.");
    return place;
}

std::shared_ptr<const Catalogue> Catalogue::Parse(std::string_view text) {
    const auto catalogue = std::make_shared<Catalogue>();
    try {
        const Json json = ParseJson(text);
        // The bundles are complete before an asset points to one; a vector that still grew could
        // move them.
        for (const Json& row : json.at("bundles"))
            catalogue->bundles.push_back({.name = row.at(0).get<std::string>(),
                                          .hash = row.at(1).get<std::string>(),
                                          .size = row.at(2).get<int64_t>(),
                                          .internalId = row.at(3).get<std::string>()});
        catalogue->labels = json.at("labels").get<std::vector<std::string>>();

        const Json& rows = json.at("assets");
        std::vector<PackedAsset>& assets = catalogue->assets;
        // Sized at once, so that pointers between assets hold. Row 0 may use row 5, whose address
        // is then set but whose fields are read later.
        assets.resize(rows.size());
        for (size_t i = 0; i < rows.size(); ++i) {
            const Json& row = rows[i];
            PackedAsset& asset = assets[i];
            asset.address = row.at(0).get<std::string>();
            asset.kind = row.at(1).get<std::string>();
            asset.bundle = &catalogue->bundles[Place(row.at(2), catalogue->bundles.size())];
            asset.offset = row.at(3).get<int64_t>();
            asset.packedSize = row.at(4).get<size_t>();
            asset.size = row.at(5).get<size_t>();
            for (const Json& label : row.at(6))
                asset.labels.push_back(uint32_t(Place(label, catalogue->labels.size())));
            for (const Json& used : row.at(7)) {
                // A text is an address in another catalogue and is looked up only when parts are
                // collected; a number is a place in this list.
                if (used.is_string())
                    asset.usesElsewhere.push_back(used.get<std::string>());
                else
                    asset.uses.push_back(&assets[Place(used, assets.size())]);
            }
        }
    } catch (const Json::exception&) {
        throw FormatError("This is no catalogue.");
    }
    // Needs the finished lists, as it stores places in them.
    catalogue->MakeIndex();
    return catalogue;
}

std::string Catalogue::Write(std::span<const PackedBundle> bundles, std::span<const std::string> labels,
                             std::span<const PackedAsset> assets) {
    Json json = {{"bundles", Json::array()}, {"labels", labels}, {"assets", Json::array()}};
    for (const PackedBundle& bundle : bundles)
        json["bundles"].push_back({bundle.name, bundle.hash, bundle.size, bundle.internalId});
    for (const PackedAsset& asset : assets) {
        Json uses = Json::array();
        // The distance from the start of the span is the place: the third asset gives 2. So the
        // assets used must lie in `assets`, and the bundles below in `bundles`.
        for (const PackedAsset* used : asset.uses) uses.push_back(used - assets.data());
        for (const std::string& used : asset.usesElsewhere) uses.push_back(used);
        json["assets"].push_back({asset.address, asset.kind, asset.bundle - bundles.data(), asset.offset,
                                  asset.packedSize, asset.size, asset.labels, std::move(uses)});
    }
    return WriteJson(json);
}

void Catalogue::MakeIndex() {
    byAddress.reserve(assets.size());
    byGuid.reserve(assets.size());
    for (uint32_t i = 0; i < assets.size(); ++i) {
        // emplace keeps the first of two assets with the same address.
        byAddress.emplace(assets[i].address, i);
        byGuid.emplace(Guid::FromName(assets[i].address), i);
        // Places are added in rising order, which the binary search in FindAll() relies on.
        for (const uint32_t label : assets[i].labels) byLabel[labels[label]].push_back(i);
    }
}

const PackedAsset* Catalogue::FindAddress(std::string_view address) const {
    const auto found = byAddress.find(address);
    return found == byAddress.end() ? nullptr : &assets[found->second];
}

const PackedAsset* Catalogue::FindGuid(const Guid& guid) const {
    const auto found = byGuid.find(guid);
    return found == byGuid.end() ? nullptr : &assets[found->second];
}

std::vector<const PackedAsset*> Catalogue::FindAll(std::string_view key) const {
    std::vector<const PackedAsset*> found;
    if (const auto label = byLabel.find(key); label != byLabel.end())
        for (const uint32_t place : label->second) found.push_back(&assets[place]);
    const PackedAsset* own = FindAddress(key);
    // A GUID is tried only when the key is no address here.
    if (const auto guid = Guid::Parse(key); !own && guid) own = FindGuid(*guid);
    if (own && std::ranges::find(found, own) == found.end())
        found.insert(std::ranges::lower_bound(found, own), own);
    // The key may be a label and an address at once. If the label gives places 1, 4 and 7 and the
    // address place 5, that asset goes in between 4 and 7; if the label has already brought it, it
    // is not added again.
    return found;
}

void Catalogues::Set(const std::string& id, std::shared_ptr<const Catalogue> catalogue) {
    const auto known = std::ranges::find(entries, id, &Entry::id);
    // A replaced catalogue keeps its place in the row, and so its precedence; a new one goes last.
    if (known != entries.end())
        known->catalogue = std::move(catalogue);
    else
        entries.push_back({id, std::move(catalogue)});
}

Catalogue::AssetPointer Catalogues::FindAsset(std::string_view key) const {
    // Addresses are tried in all catalogues before any GUID, so an address in the last one beats a
    // GUID in the first.
    for (const Entry& entry : entries)
        if (const PackedAsset* asset = entry.catalogue->FindAddress(key)) return {entry.catalogue, asset};
    if (const std::optional<Guid> guid = Guid::Parse(key))
        for (const Entry& entry : entries)
            if (const PackedAsset* asset = entry.catalogue->FindGuid(*guid)) return {entry.catalogue, asset};
    return nullptr;
}

std::vector<Catalogue::AssetPointer> Catalogues::FindAll(std::string_view key) const {
    std::vector<Catalogue::AssetPointer> found;
    for (const Entry& entry : entries)
        for (const PackedAsset* asset : entry.catalogue->FindAll(key)) {
            // An asset is hidden when its address leads to an earlier catalogue. Nothing stands
            // before the first one, so its assets skip the search.
            const bool isHidden = &entry != &entries.front() && FindAsset(asset->address).get() != asset;
            if (!isHidden) found.emplace_back(entry.catalogue, asset);
        }
    return found;
}

std::vector<Catalogue::AssetPointer> Catalogues::CollectParts(const Catalogue::AssetPointer& asset) const {
    std::vector<Catalogue::AssetPointer> parts;
    std::unordered_set<const PackedAsset*> seen;
    const std::function<void(const Catalogue::AssetPointer&)> add = [&](const Catalogue::AssetPointer& part) {
        // Marked as seen before its parts are visited, so circles end and shared parts come once.
        // An address that no catalogue knows gives null and is left out.
        if (!part || !seen.insert(part.get()).second) return;
        for (const PackedAsset* used : part->uses) add({part, used});
        for (const std::string& used : part->usesElsewhere) add(FindAsset(used));
        // Added after its parts: if A uses B and C, and both use D, the order is D, B, C, A.
        parts.push_back(part);
    };
    add(asset);
    return parts;
}

void Catalogues::ForEachAddress(const std::function<void(const std::string&)>& visit) const {
    // Hidden assets are visited as well, so an address that stands in two catalogues comes twice.
    for (const Entry& entry : entries)
        for (const PackedAsset& asset : entry.catalogue->Assets()) visit(asset.address);
}

bool Catalogues::NamesBundle(std::string_view hash) const {
    // Compares the hash alone; the bundle's name plays no part.
    return std::ranges::any_of(entries, [&](const Entry& entry) {
        return std::ranges::find(entry.catalogue->Bundles(), hash, &PackedBundle::hash) !=
               entry.catalogue->Bundles().end();
    });
}

}  // namespace platform

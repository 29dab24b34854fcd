/*
 * Reads, writes and searches the lists of packed assets. Parse turns the JSON text into bundles
 * and assets that point at one another, then builds the index that the Find methods use; Write
 * does the reverse, turning pointers back into places. Catalogues asks several of these in order,
 * where an earlier one goes before a later one, and follows the uses of an asset across them. The
 * pointers it gives out share ownership of their catalogue, so they stay good after Set has
 * replaced it.
 */
#include "platform/loading/Catalogue.h"

#include <algorithm>
#include <charconv>
#include <unordered_set>

#include <fmt/format.h>

#include "platform/description/Json.h"

namespace platform {

// { "bundles": [[name, hash, size, internal id], …],
//   "labels": [text, …], "kinds": [text, …], "elsewhere": [address, …],
//   "assets": ["kind bundle offset packed-size size labels label … uses used-asset … address", …] }
//
// An asset is one text, for thousands of small lists would hold up the start. Everything is named by its
// place in its list; behind the assets count those of other catalogues.

namespace {

// Reads one asset's text from front to back. It holds a view, so the string it was made from must
// outlive it.
class Row {
public:
    explicit Row(std::string_view text) : text(text) {}

    size_t Next() {
        size_t number = 0;
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
        const size_t length = size_t(end - text.data());
        // A number must be followed by a space, which also means that one at the very end is
        // refused. The length is compared before the character is read, to stay inside the text. A
        // number too large for size_t is an error as well.
        if (error != std::errc() || length == text.size() || *end != ' ')
            throw FormatError("The catalogue holds an asset that cannot be read.");
        text.remove_prefix(length + 1);
        return number;
    }
    size_t NextPlace(size_t count) {
        const size_t place = Next();
        // Places come from the data, so they are checked here before they serve as an index.
        if (place >= count) throw FormatError("The catalogue names something that it does not list.");
        return place;
    }
    // The address comes last and is taken whole, so it may itself hold spaces.
    std::string Rest() const { return std::string(text); }

private:
    std::string_view text;
};

}  // namespace

std::shared_ptr<const Catalogue> Catalogue::Parse(std::string_view text) {
    const auto catalogue = std::make_shared<Catalogue>();
    try {
        const Json json = ParseJson(text);
        // The bundles are complete before the assets take pointers to them; adding one later could
        // move the vector's elements and leave those pointers dangling.
        for (const Json& row : json.at("bundles"))
            catalogue->bundles.push_back({.name = row.at(0).get<std::string>(),
                                          .hash = row.at(1).get<std::string>(),
                                          .size = row.at(2).get<int64_t>(),
                                          .internalId = row.at(3).get<std::string>()});
        catalogue->labels = json.at("labels").get<std::vector<std::string>>();
        const auto kinds = json.at("kinds").get<std::vector<std::string>>();
        const auto elsewhere = json.at("elsewhere").get<std::vector<std::string>>();

        const Json& rows = json.at("assets");
        std::vector<PackedAsset>& assets = catalogue->assets;
        // Sized in full beforehand, because an asset may use one that stands further down. Its
        // address is then already fixed, though its row is still to be read.
        assets.resize(rows.size());
        for (size_t i = 0; i < assets.size(); ++i) {
            PackedAsset& asset = assets[i];
            Row row(rows[i].get_ref<const std::string&>());
            asset.kind = kinds[row.NextPlace(kinds.size())];
            asset.bundle = &catalogue->bundles[row.NextPlace(catalogue->bundles.size())];
            asset.offset = int64_t(row.Next());
            asset.packedSize = row.Next();
            asset.size = row.Next();
            for (size_t left = row.Next(); left > 0; --left)
                asset.labels.push_back(uint32_t(row.NextPlace(catalogue->labels.size())));
            for (size_t left = row.Next(); left > 0; --left) {
                // Places run on from this catalogue's assets into the other list: with 10 assets,
                // 9 is the last of them and 12 means elsewhere[2].
                const size_t used = row.NextPlace(assets.size() + elsewhere.size());
                if (used < assets.size())
                    asset.uses.push_back(&assets[used]);
                else
                    asset.usesElsewhere.push_back(elsewhere[used - assets.size()]);
            }
            asset.address = row.Rest();
        }
    } catch (const Json::exception&) {
        throw FormatError("This is no catalogue.");
    }
    // Needs the finished labels and addresses, so it comes after the last row.
    catalogue->MakeIndex();
    return catalogue;
}

// The text's place in the list, at whose end it is put when it is new.
static size_t PlaceIn(std::vector<std::string>& list, const std::string& text) {
    const auto known = std::ranges::find(list, text);
    const size_t place = size_t(known - list.begin());
    if (known == list.end()) list.push_back(text);
    return place;
}

// Places are worked out by pointer difference, so each asset's bundle must point into the given
// bundles, and its uses into the given assets.
std::string Catalogue::Write(std::span<const PackedBundle> bundles, std::span<const std::string> labels,
                             std::span<const PackedAsset> assets) {
    std::vector<std::string> kinds, elsewhere, rows;
    for (const PackedAsset& asset : assets) {
        std::vector<size_t> facts = {PlaceIn(kinds, asset.kind),
                                     size_t(asset.bundle - bundles.data()),
                                     size_t(asset.offset),
                                     asset.packedSize,
                                     asset.size,
                                     asset.labels.size()};
        facts.insert(facts.end(), asset.labels.begin(), asset.labels.end());
        facts.push_back(asset.uses.size() + asset.usesElsewhere.size());
        for (const PackedAsset* used : asset.uses) facts.push_back(size_t(used - assets.data()));
        // Counted on from the end of the assets, as Parse expects: the first address elsewhere,
        // with 10 assets, is written as 10.
        for (const std::string& used : asset.usesElsewhere)
            facts.push_back(assets.size() + PlaceIn(elsewhere, used));
        // First kind, second bundle, offset 0, 40 bytes packed and 100 unpacked, no labels and one
        // use of asset 3 give "0 1 0 40 100 0 1 3 menu/kite".
        rows.push_back(fmt::format("{} {}", fmt::join(facts, " "), asset.address));
    }
    Json files = Json::array();
    for (const PackedBundle& bundle : bundles)
        files.push_back({bundle.name, bundle.hash, bundle.size, bundle.internalId});
    // Written last, since the kinds and the addresses elsewhere are gathered while the rows are
    // made.
    return WriteJson({{"bundles", std::move(files)},
                      {"labels", labels},
                      {"kinds", kinds},
                      {"elsewhere", elsewhere},
                      {"assets", rows}});
}

void Catalogue::MakeIndex() {
    byAddress.reserve(assets.size());
    byGuid.reserve(assets.size());
    for (uint32_t i = 0; i < assets.size(); ++i) {
        byAddress.emplace(assets[i].address, i);
        byGuid.emplace(Guid::FromName(assets[i].address), i);
        // The assets are taken in order, so the places under a label ascend. FindAll relies on
        // this for its binary search.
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
    // The key is tried as a GUID if no asset has it as its address.
    if (const auto guid = Guid::Parse(key); !own && guid) own = FindGuid(*guid);
    // An asset found by its own name may carry the label too and is then not added twice.
    // Otherwise it goes in at its sorted position: places 1 and 4 by label and 2 by name give 1,
    // 2, 4.
    if (own && std::ranges::find(found, own) == found.end())
        found.insert(std::ranges::lower_bound(found, own), own);
    return found;
}

void Catalogues::Set(const std::string& id, std::shared_ptr<const Catalogue> catalogue) {
    // A known id keeps its position and thus its precedence; a new one goes to the end, behind the
    // others.
    const auto known = std::ranges::find(entries, id, &Entry::id);
    if (known != entries.end())
        known->catalogue = std::move(catalogue);
    else
        entries.push_back({id, std::move(catalogue)});
}

Catalogue::AssetPointer Catalogues::FindAsset(std::string_view key) const {
    // Every catalogue is asked for the address before one is asked for the GUID, so an address in
    // the last goes before a GUID in the first. Null when neither is found.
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
            // An asset is hidden when an earlier catalogue has the same address, so "menu/kite" in
            // two of them is given once, from the first. Nothing comes before the first catalogue,
            // which spares it the lookup.
            const bool isHidden = &entry != &entries.front() && FindAsset(asset->address).get() != asset;
            if (!isHidden) found.emplace_back(entry.catalogue, asset);
        }
    return found;
}

std::vector<Catalogue::AssetPointer> Catalogues::CollectParts(const Catalogue::AssetPointer& asset) const {
    std::vector<Catalogue::AssetPointer> parts;
    std::unordered_set<const PackedAsset*> seen;
    const std::function<void(const Catalogue::AssetPointer&)> add = [&](const Catalogue::AssetPointer& part) {
        // Marked as seen before its uses are followed, so assets that use each other in a circle
        // do not recurse for ever. An address that no catalogue knows gives null and is passed
        // over.
        if (!part || !seen.insert(part.get()).second) return;
        for (const PackedAsset* used : part->uses) add({part, used});
        for (const std::string& used : part->usesElsewhere) add(FindAsset(used));
        // Added after what it uses: if A uses B and C, and both use D, the order is D, B, C, A.
        // The asset asked for is therefore last.
        parts.push_back(part);
    };
    add(asset);
    return parts;
}

void Catalogues::ForEachAddress(const std::function<void(const std::string&)>& visit) const {
    // An address that stands in several catalogues is visited once for each of them.
    for (const Entry& entry : entries)
        for (const PackedAsset& asset : entry.catalogue->Assets()) visit(asset.address);
}

bool Catalogues::NamesBundle(std::string_view hash) const {
    return std::ranges::any_of(entries, [&](const Entry& entry) {
        return std::ranges::find(entry.catalogue->Bundles(), hash, &PackedBundle::hash) !=
               entry.catalogue->Bundles().end();
    });
}

}  // namespace platform

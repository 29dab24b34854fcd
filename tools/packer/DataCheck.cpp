/*
 * Loads the sources through the app's own asset code and records which addresses and names they
 * ask for on the way. The constructor swaps the global `Assets` and `NameCheck` for ones that
 * serve the sources and report back here; the destructor restores the app's own. While `Make`
 * loads a source, these hooks file what they hear in `notes`, under the address being made, and
 * `Make` then copies the notes into the product. `FindFault` judges a name by the tables, by the
 * words that JSON sources declare, or by the addresses on the shelf.
 */
#include "tools/packer/DataCheck.h"

#include <algorithm>
#include <set>
#include <unordered_map>

#include <fmt/format.h>

#include "platform/assets/Assets.h"
#include "platform/base/Text.h"
#include "platform/description/Json.h"
#include "platform/description/Records.h"
#include "platform/description/Register.h"
#include "platform/locales/AssetTable.h"
#include "platform/locales/TextTable.h"
#include "platform/objects/World.h"
#include "platform/runtime/Runtime.h"
#include "platform/scenes/SceneBuilder.h"

namespace packer {

using namespace platform;

// Serves the sources under their addresses. It keeps pointers into the vector of sources, which
// must neither go away nor be resized while the shelf is in use.
class DataCheck::Shelf : public AssetShelf {
public:
    Shelf(const std::vector<Source>& sources, Bytes read) : read(std::move(read)) {
        for (const Source& source : sources) byAddress.emplace(source.address, &source);
    }
    std::optional<std::string> Identify(const std::string& key) const override {
        return byAddress.contains(key) ? std::optional(key) : std::nullopt;
    }
    AssetFile Open(const std::string& address) const override {
        const Source& source = *byAddress.at(address);
        // "beach/icon" gets the name "icon". Without a slash `rfind` gives npos, and npos + 1 is
        // 0, so the whole address is the name.
        AssetFile file{.name = address.substr(address.rfind('/') + 1), .identity = source.path};
        file.bytes = read(source, file.kind);
        return file;
    }
    std::vector<std::string> Keys() const override {
        std::vector<std::string> keys;
        for (const auto& [address, source] : byAddress) keys.push_back(address);
        return keys;
    }

private:
    Bytes read;
    std::unordered_map<std::string, const Source*> byAddress;
};

// The app's state moves into the members and fresh objects take its place, so that nothing the app
// has loaded can answer for a source.
DataCheck::DataCheck(const std::vector<Source>& sources, Bytes read)
    : appAssets(std::exchange(The<Assets>(), Assets())),
      appCheck(std::exchange(The<NameCheck>(), NameCheck())),
      sources(sources) {
    Assets& assets = The<Assets>();
    assets.AddShelf(std::make_shared<Shelf>(sources, std::move(read)));
    assets.Used().Add([this](const std::string& address) {
        std::vector<std::string>& uses = Current().uses;
        if (std::ranges::find(uses, address) == uses.end()) uses.push_back(address);
    });
    // The world comes from the shelf, so this must follow `AddShelf`. The name hooks are set after
    // it.
    try {
        if (assets.Identify(worldAddress)) assets.Load(worldAddress);
    } catch (const Error&) {
        // It is made again, and its faults told, with all other data.
    }
    // These functions capture `this`, so the object must stay where it is until the destructor
    // replaces them.
    The<NameCheck>() = {
        .asset = [this](const std::string& key) { return Note({"asset", key, {}}); },
        .text = [this](const std::string& table,
                       const std::string& entry) { return Note({"text", table, entry}); },
        .localisedAsset = [this](const std::string& table,
                                 const std::string& entry) { return Note({"localisedAsset", table, entry}); },
        .word = [this](const std::string& kind, const std::string& word) { return Note({kind, word, {}}); }};
}

DataCheck::~DataCheck() {
    The<Assets>() = std::move(appAssets);
    The<NameCheck>() = std::move(appCheck);
}

// When no asset is being made, as while `Make` builds a scene, what is asked for belongs to
// `sceneAtHand`.
DataCheck::Notes& DataCheck::Current() {
    const std::string address = The<Assets>().BeingMade();
    return notes[address.empty() ? sceneAtHand : address];
}

std::string DataCheck::Note(LateName name) {
    // The check must come before the move, which may empty `name`. The name is noted whether or
    // not it has a fault.
    std::string fault = FindFault(name);
    Current().lateNames.push_back(std::move(name));
    return fault;
}

static std::string Missing(const std::string& what, const std::string& name,
                           const std::vector<std::string>& names) {
    return fmt::format("there is no {} '{}'{}", what, name, DidYouMean(name, names));
}

template <class Table>
std::string DataCheck::FindEntryFault(const LateName& name, const std::string& what) const {
    Assets& assets = The<Assets>();
    if (!assets.Identify(name.name)) return fmt::format("there is no table '{}'", name.name);
    const auto table = assets.Load<Table>(name.name);
    tables.insert(table);
    if (table->Entries().Contains(name.entry)) return {};
    std::vector<std::string> keys;
    for (const auto& [key, languages] : table->Entries()) {
        // An entry may also be given by number: "42" fits a key whose `IdOf` is 42.
        if (std::to_string(TableEntry::IdOf(key)) == name.entry) return {};
        keys.push_back(key);
    }
    return Missing(what + " in " + name.name, name.entry, keys);
}

// What data declares: shared variables, and the parameters and states of animators.
static void AddWords(const Json& json, bool isAnimator, std::map<std::string, std::set<std::string>>& words) {
    if (!json.is_structured()) return;
    const auto textOf = [&](const char* member) {
        const auto found = json.is_object() ? json.find(member) : json.end();
        return found != json.end() && found->is_string() ? found->get<std::string>() : "";
    };
    const std::string type = textOf("$type");
    // Handed down by value, so what lies inside a controller counts as its words, and what stands
    // beside it does not.
    isAnimator = isAnimator || type == "AnimatorController";
    if (isAnimator) words["animator's word"].insert(textOf("name"));
    if (type.ends_with("Variable")) words["variable"].insert(textOf("_name"));
    for (const Json& member : json) AddWords(member, isAnimator, words);
}

std::vector<std::string> DataCheck::WordsOf(const std::string& kind) const {
    // The words are gathered when first needed. Sources that are not valid JSON are passed over,
    // so that a broken one does not end the search for a name.
    if (words.empty())
        for (const Source& source : sources)
            if (source.path.ends_with(".json") && Json::accept(source.bytes))
                AddWords(ParseJson(source.bytes), false, words);
    return {words[kind].begin(), words[kind].end()};
}

std::string DataCheck::FindFault(const LateName& name) const {
    // When a table cannot be loaded, its error becomes the fault of the name that asked for it.
    try {
        if (name.what == "text") return FindEntryFault<TextTable>(name, "text");
        if (name.what == "localisedAsset") return FindEntryFault<AssetTable>(name, "asset");
    } catch (const Error& error) {
        return error.what();
    }
    if (name.what != "asset") {
        const std::vector<std::string> known = WordsOf(name.what);
        return std::ranges::find(known, name.name) == known.end() ? Missing(name.what, name.name, known) : "";
    }
    const Assets& assets = The<Assets>();
    return assets.Identify(name.name) ? std::string() : Missing("asset", name.name, assets.Keys());
}

// The texts that one language has and another lacks.
std::vector<std::string> DataCheck::FindGaps(const std::string& path, const Asset& asset) const {
    const auto* const table = dynamic_cast<const TextTable*>(&asset);
    if (!table) return {};
    // The languages come from the whole table first: with "a" in en and de, and "b" in en alone,
    // "b" is reported as missing in de.
    std::set<std::string> languages;
    for (const auto& [key, texts] : table->Entries())
        for (const auto& [code, text] : texts) languages.insert(code);
    std::vector<std::string> gaps;
    for (const auto& [key, texts] : table->Entries())
        for (const std::string& code : languages)
            if (!texts.contains(code))
                gaps.push_back(fmt::format("{}: '{}' is missing in '{}'", path, key, code));
    return gaps;
}

static std::string WriteRecordOf(const DataAsset& data) {
    const Type& type = *Registry::Find(typeid(data));
    Json members;
    const WritingRules rules;
    Writer writer(members, rules);
    // The cast gives the start of the complete object, whichever base `data` refers to. That has
    // to agree with `type`, which is also found for the complete object.
    WriteRecord(dynamic_cast<const void*>(&data), type, writer);
    Json record = {{"$type", type.name}};
    record.update(members);
    return WriteJson(record);
}

std::string DataCheck::Make(const Source& source, Product& product) {
    // Must be set before the scene is built, as `Current` falls back on it.
    sceneAtHand = source.address;
    const std::shared_ptr<Asset> asset = The<Assets>().Load(source.address);
    if (const auto scene = std::dynamic_pointer_cast<SceneData>(asset))
        SceneBuilder::BuildScene(*scene, *std::make_shared<Scene>(source.address));
    const auto data = std::dynamic_pointer_cast<DataAsset>(asset);
    // When `OnPack` returns true, the product's bytes are written from the object in memory, and
    // not from the text of the source.
    product.isFromArt = data && data->OnPack();
    product.warnings = FindGaps(source.path, *asset);

    const Notes& own = notes[source.address];
    product.uses = own.uses;
    // A source does not count as one of its own uses.
    std::erase(product.uses, source.address);
    product.lateNames = own.lateNames;
    return product.isFromArt ? WriteRecordOf(*data) : WriteJson(ParseJson(source.bytes));
}

}  // namespace packer

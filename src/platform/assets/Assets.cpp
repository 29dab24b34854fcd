/*
 * Turns keys into shared asset objects. Load() finds the shelf and address for a key, returns the
 * living object if there is one, and otherwise opens the file and passes it through Make() and
 * MakeNew() to the maker registered for its kind. The table of loaded assets holds weak pointers,
 * so the callers decide how long an asset lives.
 */
#include "platform/assets/Assets.h"

#include <algorithm>
#include <map>

#include <fmt/format.h>

#include "platform/base/Guid.h"
#include "platform/base/Text.h"
#include "platform/description/Register.h"

PLATFORM_REGISTER(platform::Asset)
PLATFORM_REGISTER(platform::DataAsset)
PLATFORM_REGISTER(platform::TextAsset)

namespace platform {

// The header declares these as extern templates, so their one instantiation has to stand here.
template const Type& TypeOf<Asset>();
template const Type& TypeOf<DataAsset>();

struct Kind {
    Assets::Maker maker;
    Assets::MadeBy madeBy;
};

// Filled while the program loads, and only read from then on.
static std::map<std::string, Kind>& Kinds() {
    // Made at the first call, because the registering statics of other files may run before those
    // of this one.
    static std::map<std::string, Kind> kinds;
    return kinds;
}

bool Assets::AddKind(const char* kind, Maker maker, MadeBy madeBy) {
    // The first maker of a kind stays; a second one is not taken and gives false.
    return Kinds().emplace(kind, Kind{maker, madeBy}).second;
}

bool Assets::IsMadeByAnyThread(const std::string& name) {
    const auto kind = Kinds().find(name);
    return kind != Kinds().end() && kind->second.madeBy == MadeBy::AnyThread;
}

std::shared_ptr<Asset> Assets::MakeNew(const AssetFile& file) {
    const auto kind = Kinds().find(file.kind);
    if (kind == Kinds().end())
        throw AssetMissing(
            fmt::format("Nobody can read '{}', which is of the kind '{}'.", file.identity, file.kind));
    std::shared_ptr<Asset> asset = kind->second.maker(file);
    asset->name = file.name;
    return asset;
}

std::optional<Assets::Found> Assets::Find(const std::string& key) const {
    // Runs from the newest shelf to the oldest, so a later shelf covers the same key in an earlier
    // one.
    for (auto shelf = shelves.rbegin(); shelf != shelves.rend(); ++shelf)
        if (std::optional<std::string> address = (*shelf)->Identify(key))
            return Found{shelf->get(), std::move(*address)};
    // Only a key that no shelf knows is tried as a GUID. Shelves are not indexed by GUID, so this
    // hashes their keys one by one until one matches.
    const std::optional<Guid> guid = Guid::Parse(key);
    if (!guid) return std::nullopt;
    for (auto shelf = shelves.rbegin(); shelf != shelves.rend(); ++shelf)
        for (const std::string& known : (*shelf)->Keys())
            if (Guid::FromName(known) == *guid) return Found{shelf->get(), *(*shelf)->Identify(known)};
    return std::nullopt;
}

std::optional<std::string> Assets::Identify(const std::string& key) const {
    std::optional<Found> found = Find(key);
    return found ? std::optional(std::move(found->address)) : std::nullopt;
}

std::shared_ptr<Asset> Assets::FindLoaded(const std::string& address) const {
    const auto found = loaded.find(address);
    return found == loaded.end() ? nullptr : found->second.lock();
}

std::shared_ptr<Asset> Assets::Make(const std::string& address, const AssetFile& file,
                                    std::shared_ptr<Asset> made) {
    if (auto living = FindLoaded(address)) return living;
    // An asset enters `loaded` only when its maker is done. If A needs B and B needs A, `making`
    // holds A and B when A is asked for again, and this throws instead of recursing without end.
    if (std::ranges::find(making, address) != making.end())
        throw FormatError(fmt::format("'{}' refers to itself through what it refers to.", file.identity));
    if (!made) {
        making.push_back(address);
        // A shared_ptr runs its deleter even for a null pointer, so the address is taken off when
        // the maker throws, too.
        const std::shared_ptr<void> done(nullptr, [this](void*) { making.pop_back(); });
        made = MakeNew(file);
    }
    made->address = address;
    loaded[address] = made;
    return made;
}

std::vector<std::string> Assets::Keys() const {
    std::vector<std::string> keys;
    for (const auto& shelf : shelves)
        for (std::string& known : shelf->Keys()) keys.push_back(std::move(known));
    return keys;
}

std::shared_ptr<Asset> Assets::Load(const std::string& key) {
    if (const std::optional<Found> found = Find(key)) {
        // Raised before the lookup, so listeners also hear of assets that are already loaded.
        used.Raise(found->address);
        if (auto living = FindLoaded(found->address)) return living;
        return Make(found->address, found->shelf->Open(found->address));
    }
    throw AssetMissing(fmt::format("There is no asset '{}'{}", key, DidYouMean(key, Keys())));
}

void Assets::ForgetUnused() {
    // Dead entries do no harm to lookups, since FindLoaded() gives null for them; this only frees
    // their room.
    std::erase_if(loaded, [](const auto& entry) { return entry.second.expired(); });
}

std::shared_ptr<Asset> ReadAsset(Reader& reader) {
    if (!reader.Rules().references) reader.Fail("an asset cannot be named here");
    return reader.Rules().references->FindAsset(reader.Text());
}

// One made by the program has no name to be found by.
void WriteAsset(const Asset* asset, Writer& writer) {
    // Key() falls back on the name, so null is written only when address and name are both empty.
    asset->Key().empty() ? writer.Null() : writer.Text(asset->Key());
}

static std::shared_ptr<Asset> MakeText(const AssetFile& file) {
    return std::make_shared<TextAsset>(file.bytes);
}

// MakeText() only copies bytes into a new object, so any thread may run it.
PLATFORM_ASSET_KIND_FOR_WORKERS("text", MakeText)

}  // namespace platform

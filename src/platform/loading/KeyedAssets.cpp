#include "platform/loading/KeyedAssets.h"

#include <algorithm>
#include <unordered_set>

#include <fmt/format.h>

#include "platform/assets/Assets.h"
#include "platform/base/Files.h"
#include "platform/base/Log.h"
#include "platform/description/Register.h"
#include "platform/loading/AssetOperation.h"
#include "platform/loading/AssetReference.h"
#include "platform/loading/Packing.h"
#include "platform/loading/Workers.h"
#include "platform/runtime/Runtime.h"
#include "platform/tasks/Waits.h"

PLATFORM_REGISTER(platform::RuntimeSettings)

namespace platform {

// The app's content, for those who take assets at once.
class KeyedAssets::Shelf : public AssetShelf {
public:
    explicit Shelf(KeyedAssets& owner) : owner(&owner) {}

    std::optional<std::string> Identify(const std::string& key) const override {
        const AssetPointer asset = owner ? owner->FindPacked(key) : nullptr;
        return asset ? std::optional(asset->address) : std::nullopt;
    }
    AssetFile Open(const std::string& address) const override {
        const AssetPointer asset = owner->FindPacked(address);
        if (!owner->store->IsHere(*asset->bundle))
            throw AssetMissing(fmt::format("'{}' is not on this device yet.", address));
        return ReadPacked(*asset, owner->store->PathOf(*asset->bundle));
    }
    std::vector<std::string> Keys() const override {
        std::vector<std::string> keys;
        if (owner)
            owner->catalogues->ForEachAddress([&](const std::string& address) { keys.push_back(address); });
        return keys;
    }

private:
    Ref<KeyedAssets> owner;
};

KeyedAssets::KeyedAssets()
    : workers(std::make_unique<Workers>()),
      store(std::make_unique<BundleStore>(*workers, The<Facts>().dataFolder / "bundles")),
      catalogues(std::make_unique<Catalogues>()) {
    The<Assets>().AddShelf(std::make_shared<Shelf>(*this));
    The<Phases>().At(Phase::Events).Add(this, &KeyedAssets::Serve);
}

KeyedAssets::~KeyedAssets() { EndLife(); }

void KeyedAssets::SetRuntimePath(std::filesystem::path path) {
    runtimePath = std::move(path);
    store->SetRuntimePath(runtimePath);
    isOpen = false;
}

std::string KeyedAssets::ResolveInternalId(const std::string& internalId) const {
    return store->Resolve(internalId);
}

void KeyedAssets::SetInternalIdTransform(std::function<std::string(const std::string&)> transform) {
    store->SetIdTransform(std::move(transform));
}

RequestHook KeyedAssets::SetRequestHook(RequestHook hook) { return store->SetRequestHook(std::move(hook)); }

// The running operations

KeyedAssets::OperationPointer KeyedAssets::MakeOperation(std::string debugName) {
    return std::make_shared<Operation>(*this, std::move(debugName));
}

AssetHandle<> KeyedAssets::Start(const OperationPointer& load, Task<std::any> task) {
    load->task = std::move(task);
    running.push_back(load);
    return AssetHandle<>(load);
}

static Task<std::any> CallAsTask(std::function<std::any()> work) { co_return work(); }

AssetHandle<> KeyedAssets::Answer(std::string debugName, std::function<std::any()> work) {
    return Start(MakeOperation(std::move(debugName)), CallAsTask(std::move(work)));
}

void KeyedAssets::Serve() {
    if (The<Notices>().IsPaused()) return;
    workers->Serve();
    for (const OperationPointer& load : std::vector(running)) load->Look();
    std::erase_if(running, [](const auto& load) { return load->Status() != LoadStatus::None; });
}

AssetHandle<> KeyedAssets::LoadFile(const AssetLocation& location,
                                    std::function<std::any(const std::string&)> read) {
    return Answer(location.primaryKey, [path = location.internalId, read = std::move(read)] {
        const std::optional<std::string> text = ReadFile(path);
        if (!text) throw Error(fmt::format("{} cannot be read.", path));
        return read(*text);
    });
}

// The catalogues

AssetHandle<> KeyedAssets::Initialise() {
    return Answer("the catalogues", [this] {
        Open();
        if (openingError) std::rethrow_exception(openingError);
        return std::any();
    });
}

void KeyedAssets::Open() {
    if (isOpen) return;
    isOpen = true;
    openingError = nullptr;
    catalogues->Clear();
    catalogueHashes.clear();
    newHashes.clear();
    locations.clear();
    if (runtimePath.empty()) return;
    try {
        const std::string path = ResolveInternalId((runtimePath / "settings.json").string());
        const std::optional<std::string> text = ReadFile(path);
        if (!text) throw Error(fmt::format("{} cannot be read.", path));
        for (const CatalogLocation& location : ReadJsonAs<RuntimeSettings>(*text).catalogLocations)
            OpenCatalogue(location.internalId);
    } catch (...) {
        openingError = std::current_exception();
        Log::CurrentException("The content could not be opened");
    }
}

void KeyedAssets::OpenCatalogue(const std::string& id) {
    if (IsWebAddress(id)) return OpenCopy(id);
    const std::filesystem::path path = runtimePath / ResolveInternalId(id);
    const std::optional<std::string> text = ReadFile(path);
    if (!text) throw Error(fmt::format("{} cannot be read.", path.string()));
    catalogues->Set(id, Catalogue::Parse(*text));
}

// The copy of a server's catalogue that was kept at its last update: a line with its hash, then the text. One
// that is damaged, or that another version of the app has kept, counts as none until the next update.
void KeyedAssets::OpenCopy(const std::string& id) {
    const std::string copy = ReadFile(CopyOf(id)).value_or("");
    const std::string hash = copy.substr(0, copy.find('\n'));
    const std::string_view text = std::string_view(copy).substr(std::min(copy.size(), hash.size() + 1));
    catalogueHashes[id] = "";
    catalogues->Set(id, std::make_shared<Catalogue>());
    if (ContentHash(text) != hash) return;
    try {
        catalogues->Set(id, Catalogue::Parse(text));
        catalogueHashes[id] = hash;
    } catch (const FormatError& error) {
        Log::Warning(fmt::format("The copy of {} is of no use: {}", WithoutQuery(id), error.what()));
    }
}

std::filesystem::path KeyedAssets::CopyOf(const std::string& catalogueId) const {
    return The<Facts>().dataFolder / "catalogues" / Guid::FromName(catalogueId).ToText();
}

AssetHandle<std::vector<std::string>> KeyedAssets::CheckForCatalogUpdates() {
    const OperationPointer load = MakeOperation("the check for new catalogues");
    return Start(load, FindUpdates(load)).As<std::vector<std::string>>();
}

Task<std::any> KeyedAssets::FindUpdates(OperationPointer load) {
    Open();
    std::vector<std::string> ids;
    const auto known = catalogueHashes;
    for (const auto& [id, hash] : known) {
        std::string text = co_await store->FetchText(id, load->Token());
        while (!text.empty() && std::isspace(static_cast<unsigned char>(text.back()))) text.pop_back();
        if (text == hash) continue;
        newHashes[id] = text;
        ids.push_back(id);
    }
    co_return std::any(std::move(ids));
}

AssetHandle<std::vector<std::string>> KeyedAssets::UpdateCatalogs(std::vector<std::string> ids) {
    const OperationPointer load = MakeOperation("new catalogues");
    return Start(load, Update(load, std::move(ids))).As<std::vector<std::string>>();
}

// "kites.hash" → "kites.json"
static std::string WithoutHash(std::string address) {
    constexpr std::string_view from = ".hash", to = ".json";
    for (size_t at = 0; (at = address.find(from, at)) != std::string::npos; at += to.size())
        address.replace(at, from.size(), to);
    return address;
}

Task<std::any> KeyedAssets::Update(OperationPointer load, std::vector<std::string> ids) {
    Open();
    for (const std::string& id : ids) {
        if (!catalogueHashes.contains(id))
            throw ArgumentError(fmt::format("There is no catalogue '{}' on a server.", WithoutQuery(id)));
        if (!newHashes.contains(id)) co_await FindUpdates(load);
        if (!newHashes.contains(id)) continue;
        const std::string hash = newHashes[id];
        newHashes.erase(id);
        const std::string address = WithoutHash(id);
        const std::string text = co_await store->FetchText(address, load->Token());

        const std::filesystem::path copy = CopyOf(id);
        const auto catalogue = co_await workers->Do<std::shared_ptr<const Catalogue>>(
            0, [text, hash, address, copy]() -> std::shared_ptr<const Catalogue> {
                if (ContentHash(text) != hash)
                    throw RemoteProviderError(
                        fmt::format("The catalogue {} does not match its hash.", WithoutQuery(address)),
                        {.error = "The file does not match its hash.", .status = 200});
                std::shared_ptr<const Catalogue> parsed = Catalogue::Parse(text);
                WriteFile(copy, hash + "\n" + text);
                return parsed;
            });
        catalogues->Set(id, catalogue);
        catalogueHashes[id] = hash;
        locations.clear();
    }
    co_return std::any(std::move(ids));
}

// Keys and locations

KeyedAssets::AssetPointer KeyedAssets::FindPacked(const std::string& key) {
    Open();
    return catalogues->FindAsset(key);
}

// All assets that answer to the key, by address.
std::vector<std::string> KeyedAssets::FindAddresses(const std::string& key) {
    Open();
    std::vector<std::string> addresses;
    for (const AssetPointer& asset : catalogues->FindAll(key)) addresses.push_back(asset->address);
    if (!addresses.empty()) return addresses;
    if (std::optional<std::string> other = The<Assets>().Identify(key))
        addresses.push_back(std::move(*other));
    return addresses;
}

AssetLocations KeyedAssets::FindLocations(const std::vector<std::string>& keys, MergeMode mode) {
    std::vector<std::string> found;
    for (const std::string& key : keys) {
        std::vector<std::string> own = FindAddresses(key);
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

std::shared_ptr<const AssetLocation> KeyedAssets::LocationOf(const std::string& address) {
    std::shared_ptr<const AssetLocation>& known = locations[address];
    if (known) return known;
    const auto location = std::make_shared<AssetLocation>(AssetLocation{address, address, {}, {}});
    if (const AssetPointer asset = catalogues->FindAsset(address))
        for (const auto& bundle : BundlesOf(catalogues->CollectParts(asset)))
            location->dependencies.push_back(
                std::make_shared<AssetLocation>(AssetLocation{bundle->internalId, bundle->name, {}, bundle}));
    return known = location;
}

AssetHandle<AssetLocations> KeyedAssets::Locate(std::vector<std::string> keys, MergeMode mode) {
    return Answer("locations", [this, keys = std::move(keys), mode] { return FindLocations(keys, mode); })
        .As<AssetLocations>();
}

// Downloads

static std::vector<BundleStore::Bundle> Dependencies(const AssetLocations& locations) {
    std::vector<BundleStore::Bundle> bundles;
    for (const auto& location : locations)
        for (const auto& dependency : location->dependencies) {
            const bool isNew = std::ranges::find(bundles, dependency->bundle->hash,
                                                 [](const auto& b) { return b->hash; }) == bundles.end();
            if (isNew) bundles.push_back(dependency->bundle);
        }
    return bundles;
}

AssetHandle<int64_t> KeyedAssets::GetDownloadSize(AssetLocations wanted) {
    return Answer("a download's size",
                  [this, wanted = std::move(wanted)] {
                      int64_t size = 0;
                      for (const auto& bundle : Dependencies(wanted))
                          if (IsWebAddress(bundle->internalId) && !store->IsHere(*bundle))
                              size += bundle->size;
                      return std::any(size);
                  })
        .As<int64_t>();
}

AssetHandle<> KeyedAssets::DownloadDependencies(AssetLocations wanted) {
    const OperationPointer load = MakeOperation("a download");
    return Start(load, Fetch(load, std::move(wanted)));
}

AssetHandle<> KeyedAssets::DownloadDependencies(const std::string& key) {
    return DownloadDependencies(FindLocations({key}, MergeMode::First));
}

Task<std::any> KeyedAssets::Fetch(OperationPointer load, AssetLocations wanted) {
    co_await store->Fetch(Dependencies(wanted), load->progress, load->Token());
    co_return std::any();
}

bool KeyedAssets::IsCacheReady() const { return store->IsReady(); }

AssetHandle<bool> KeyedAssets::CleanBundleCache() {
    return Answer("the cleaning of the cache",
                  [this] {
                      Open();
                      // While a catalogue is missing, nobody knows what it names.
                      const bool isSure =
                          !openingError && std::ranges::none_of(catalogueHashes, [](const auto& known) {
                              return known.second.empty();
                          });
                      return std::any(isSure && store->Remove([this](const std::string& hash) {
                          return catalogues->NamesBundle(hash);
                      }));
                  })
        .As<bool>();
}

bool KeyedAssets::ClearBundleCache() {
    return store->Remove([](const std::string&) { return false; });
}

}  // namespace platform

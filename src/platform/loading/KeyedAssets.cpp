/*
 * Runs work on keyed content as operations that callers follow through handles. A call such as
 * UpdateCatalogs makes an operation, gives it a task through Start and returns; Serve then looks
 * at the running ones in each Events phase and drops those that have ended. Answer puts plain work
 * without any waiting on the same path, so its results and errors also arrive by handle.
 * Catalogues, bundles and key lookup are left to the objects that the constructor makes, and a
 * shelf offers the same content to users of Assets.
 */
#include "platform/loading/KeyedAssets.h"

#include <algorithm>

#include <fmt/format.h>

#include "platform/assets/Assets.h"
#include "platform/base/Files.h"
#include "platform/base/Log.h"
#include "platform/loading/AssetIndex.h"
#include "platform/loading/AssetOperation.h"
#include "platform/loading/AssetReference.h"
#include "platform/loading/Workers.h"
#include "platform/runtime/Runtime.h"
#include "platform/tasks/Waits.h"

namespace platform {

// The app's content, for those who take assets at once.
class KeyedAssets::Shelf : public AssetShelf {
public:
    explicit Shelf(KeyedAssets& owner) : owner(&owner) {}

    // The shelf is shared with Assets and can outlast its owner; it then knows no keys.
    std::optional<std::string> Identify(const std::string& key) const override {
        const AssetPointer asset = owner ? owner->catalogues->Get().FindAsset(key) : nullptr;
        return asset ? std::optional(asset->address) : std::nullopt;
    }
    // Needs a living owner and an address that a catalogue knows, such as Identify gives. Nothing
    // is fetched here: a bundle that is not on the device ends in AssetMissing.
    AssetFile Open(const std::string& address) const override {
        const AssetPointer asset = owner->catalogues->Get().FindAsset(address);
        if (!owner->store->IsHere(*asset->bundle))
            throw AssetMissing(fmt::format("'{}' is not on this device yet.", address));
        return ReadPacked(*asset, owner->store->PathOf(*asset->bundle));
    }
    std::vector<std::string> Keys() const override {
        std::vector<std::string> keys;
        if (owner)
            owner->catalogues->Get().ForEachAddress(
                [&](const std::string& address) { keys.push_back(address); });
        return keys;
    }

private:
    Ref<KeyedAssets> owner;
};

// Each object keeps to the ones made before it, so the order of the members matters: the store
// needs the workers, the catalogues need both, and the index needs the catalogues.
KeyedAssets::KeyedAssets()
    : workers(std::make_unique<Workers>()),
      store(std::make_unique<BundleStore>(*workers, The<Facts>().dataFolder / "bundles")),
      catalogues(std::make_unique<CatalogueStore>(*store, *workers)),
      index(std::make_unique<AssetIndex>(*catalogues)) {
    The<Assets>().AddShelf(std::make_shared<Shelf>(*this));
    The<Phases>().At(Phase::Events).Add(this, &KeyedAssets::Serve);
}

KeyedAssets::~KeyedAssets() { EndLife(); }

// The store gets the path too, because the catalogues resolve their file names through it. They
// are read again at the next Get.
void KeyedAssets::SetRuntimePath(std::filesystem::path path) {
    store->SetRuntimePath(path);
    catalogues->SetRuntimePath(std::move(path));
}

const std::filesystem::path& KeyedAssets::RuntimePath() const { return catalogues->RuntimePath(); }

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

// The entry in running keeps the operation alive until it has ended, even if the caller drops the
// handle at once.
AssetHandle<> KeyedAssets::Start(const OperationPointer& load, Task<std::any> task) {
    load->task = std::move(task);
    running.push_back(load);
    return AssetHandle<>(load);
}

// The work is taken by value so that it lives in the coroutine's frame; a reference could dangle
// once the caller has returned.
static Task<std::any> CallAsTask(std::function<std::any()> work) { co_return work(); }

AssetHandle<> KeyedAssets::Answer(std::string debugName, std::function<std::any()> work) {
    return Start(MakeOperation(std::move(debugName)), CallAsTask(std::move(work)));
}

void KeyedAssets::Serve() {
    // While paused, neither workers nor operations are served, so no handle changes.
    if (The<Notices>().IsPaused()) return;
    workers->Serve();
    // Goes over a copy, because an operation that is started during Look is appended to running
    // and would invalidate the loop's iterators. The new one is looked at in the next step.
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
        catalogues->Get();
        // The error is kept by the catalogues, so each further call fails with it as well until
        // another runtime path is set.
        if (catalogues->ReadingError()) std::rethrow_exception(catalogues->ReadingError());
        return std::any();
    });
}

AssetHandle<std::vector<std::string>> KeyedAssets::CheckForCatalogUpdates() {
    const OperationPointer load = MakeOperation("the check for new catalogues");
    // The operation is passed to its own task, which needs it for the token that cancels the
    // requests.
    return Start(load, FindUpdates(load)).As<std::vector<std::string>>();
}

Task<std::any> KeyedAssets::FindUpdates(OperationPointer load) {
    co_return std::any(co_await catalogues->FindUpdates(load->Token()));
}

AssetHandle<std::vector<std::string>> KeyedAssets::UpdateCatalogs(std::vector<std::string> ids) {
    const OperationPointer load = MakeOperation("new catalogues");
    return Start(load, Update(load, std::move(ids))).As<std::vector<std::string>>();
}

Task<std::any> KeyedAssets::Update(OperationPointer load, std::vector<std::string> ids) {
    // The ids are passed as a copy, since they are also the result: all that were asked for,
    // including those without a new version.
    co_await catalogues->Update(ids, load->Token());
    co_return std::any(std::move(ids));
}

void KeyedAssets::SetUpdateMoment(std::function<Task<>()> moment) {
    catalogues->SetUpdateMoment(std::move(moment));
}

AssetHandle<AssetLocations> KeyedAssets::Locate(std::vector<std::string> keys, MergeMode mode) {
    return Answer("locations",
                  [this, keys = std::move(keys), mode] { return index->FindLocations(keys, mode); })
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
                      // Only bundles with a web address that are not here count. With 300 bytes
                      // missing on a server, 200 already here and 500 built in, the answer is 300.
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

// The key is looked up during this call and not in the operation, so an error in the lookup
// reaches the caller directly instead of the handle.
AssetHandle<> KeyedAssets::DownloadDependencies(const std::string& key) {
    return DownloadDependencies(index->FindLocations({key}, MergeMode::First));
}

Task<std::any> KeyedAssets::Fetch(OperationPointer load, AssetLocations wanted) {
    co_await store->Fetch(Dependencies(wanted), load->progress, load->Token());
    co_return std::any();
}

bool KeyedAssets::IsCacheReady() const { return store->IsReady(); }

AssetHandle<bool> KeyedAssets::CleanBundleCache() {
    return Answer("the cleaning of the cache",
                  [this] {
                      // Get comes first, because IsComplete judges only what has been read.
                      const Catalogues& all = catalogues->Get();
                      // The function tells which hashes to keep. If a catalogue is missing, Remove
                      // is not called at all and the answer is false, as bundles that only this
                      // catalogue names would be lost.
                      return std::any(catalogues->IsComplete() && store->Remove([&](const std::string& hash) {
                          return all.NamesBundle(hash);
                      }));
                  })
        .As<bool>();
}

bool KeyedAssets::ClearBundleCache() {
    // No hash is kept for its name, so catalogues play no part here and need not be complete.
    return store->Remove([](const std::string&) { return false; });
}

}  // namespace platform

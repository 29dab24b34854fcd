/*
 * Finds the addresses of a key and runs one shared asset load for an address, kept in `loads`;
 * asking again takes another reference. The coroutines do the work: LoadOne picks between bundles
 * and Assets, LoadPacked has workers read the parts and makes them one after another, LoadGroup
 * waits for the loads of several addresses, and OpenScene puts a scene on top of a loaded asset.
 * Release finds an asset's load through `byAsset` and `groups`, and Forget clears a load out of
 * these tables.
 */
#include <algorithm>

#include <fmt/format.h>

#include "platform/assets/Assets.h"
#include "platform/loading/AssetIndex.h"
#include "platform/loading/AssetOperation.h"
#include "platform/loading/AssetReference.h"
#include "platform/loading/KeyedAssets.h"
#include "platform/loading/Packing.h"
#include "platform/loading/Workers.h"
#include "platform/objects/World.h"
#include "platform/runtime/Runtime.h"
#include "platform/scenes/SceneBuilder.h"
#include "platform/tasks/Waits.h"

// How keyed assets are loaded and given back.

namespace platform {

AssetHandle<> KeyedAssets::Begin(const std::string& key) {
    const std::vector<std::string> addresses = index->FindAddresses(key);
    if (!addresses.empty()) return AssetHandle<>(LoadAddress(addresses.front()));
    return Answer(key, [this, key]() -> std::any {
        throw InvalidKeyError(fmt::format("No asset answers to the key '{}'.", key),
                              Caught(catalogues->ReadingError()));
    });
}

AssetHandle<> KeyedAssets::Begin(const AssetReference& reference) { return Begin(reference.RuntimeKey()); }

KeyedAssets::OperationPointer KeyedAssets::LoadAddress(const std::string& address) {
    if (const auto known = loads.find(address); known != loads.end()) {
        known->second->Acquire();
        return known->second;
    }
    const OperationPointer load = MakeOperation(address);
    load->address = address;
    // Entered before LoadOne is called, so that a request for the same address made meanwhile
    // shares this load. A new load already counts one reference, the caller's.
    loads[address] = load;
    Start(load, LoadOne(load, address, usualPriority));
    return load;
}

Task<std::any> KeyedAssets::LoadOne(OperationPointer load, std::string address, int priority) {
    if (const AssetPointer asset = catalogues->Get().FindAsset(address))
        co_return co_await LoadPacked(load, asset, priority);
    co_return std::any(The<Assets>().Load(address));
}

namespace {

// What a worker has made of an asset's bytes: the asset itself, if its kind allows.
struct Reading {
    // Its bytes are emptied once the asset is made, but LoadPacked still needs its identity.
    AssetFile file;
    std::shared_ptr<Asset> made;
};

std::shared_ptr<Reading> Read(const PackedAsset& asset, const std::filesystem::path& bundle) {
    const auto reading = std::make_shared<Reading>(Reading{.file = ReadPacked(asset, bundle)});
    if (!Assets::IsMadeByAnyThread(asset.kind)) return reading;
    reading->made = Assets::MakeNew(reading->file);
    reading->file.bytes = {};
    return reading;
}

}  // namespace

Task<std::any> KeyedAssets::LoadPacked(OperationPointer load, AssetPointer asset, int priority) {
    Assets& assets = The<Assets>();
    const std::vector<AssetPointer> parts = catalogues->Get().CollectParts(asset);
    const std::vector<BundleStore::Bundle> bundles = BundlesOf(parts);
    for (const auto& bundle : bundles) load->held.push_back(store->Use(*bundle));
    co_await store->Fetch(bundles, load->progress, load->Token());

    std::vector<Task<std::shared_ptr<Reading>>> readings;
    for (const AssetPointer& part : parts) {
        // A living part is held and not read again, so it has no task in `readings`.
        if (auto living = assets.FindLoaded(part->address)) {
            load->held.push_back(std::move(living));
            continue;
        }
        readings.push_back(workers->Do<std::shared_ptr<Reading>>(
            priority, [part, path = store->PathOf(*part->bundle)] { return Read(*part, path); }));
        Ignore(readings.back());  // the first failure is told, the others need not be
    }
    for (const auto& task : readings) {
        const std::shared_ptr<Reading> reading = co_await task;
        co_await workers->Pace();
        // A cancellation may come during either wait above, so the check stands right before the
        // asset is made.
        load->Token().ThrowIfCancelled();
        load->held.push_back(assets.Make(reading->file.identity, reading->file, reading->made));
        // Only parts that were read count: with five parts, one of them living, each of the other
        // four adds 0.25.
        load->progress->made += 1 / float(readings.size());
    }
    co_return std::any(assets.FindLoaded(asset->address));
}

AssetHandle<> KeyedAssets::BeginAll(const std::string& key,
                                    std::function<void(const std::shared_ptr<Asset>&)> each) {
    const std::vector<std::string> addresses = index->FindAddresses(key);
    if (addresses.empty()) return Begin(key);
    const OperationPointer load = MakeOperation(key);
    // Each call takes a reference for the group, also on loads that were running already.
    for (const std::string& address : addresses) load->parts.push_back(LoadAddress(address));
    groups.push_back(load);
    return Start(load, LoadGroup(load, std::move(each)));
}

Task<std::any> KeyedAssets::LoadGroup(OperationPointer load,
                                      std::function<void(const std::shared_ptr<Asset>&)> each) {
    std::vector<std::shared_ptr<Asset>> assets;
    // The loop runs over a copy, as a change to the load's parts during a wait could break its
    // iterators.
    for (const OperationPointer& part : std::vector(load->parts)) {
        co_await AssetHandle<>(part).OrCancelled(load->Token());
        assets.push_back(AssetHandle<>(part).Result());
    }
    // Reached only when every part has come: if one fails or the wait is cancelled, `each` sees
    // none of them.
    for (const auto& asset : assets) each(asset);
    co_return std::any(std::move(assets));
}

void KeyedAssets::Release(const Asset* asset) {
    const auto found = byAsset.find(asset);
    if (found == byAsset.end()) return;
    // A copy of the pointer, as giving back may erase the entry.
    const OperationPointer load = found->second;
    std::vector<OperationPointer> holders;
    std::ranges::copy_if(groups, std::back_inserter(holders), [&](const OperationPointer& group) {
        return std::ranges::find(group->parts, load) != group->parts.end();
    });
    // References beyond those of the groups go first: with three references and two groups, one is
    // released directly; with two, the first group gives its own back.
    load->References() > int(holders.size()) ? load->Release() : holders.front()->GiveBack(load);
}

void KeyedAssets::Forget(const OperationPointer& load) {
    // The address may stand for a newer load by now, whose entry must stay.
    if (const auto known = loads.find(load->address); known != loads.end() && known->second == load)
        loads.erase(known);
    if (const auto known = byAsset.find(load->asset); known != byAsset.end() && known->second == load)
        byAsset.erase(known);
    std::erase(groups, load);
}

std::vector<AssetHandle<>> KeyedAssets::HeldLoads() const {
    std::vector<AssetHandle<>> held;
    for (const auto& [address, load] : loads) held.push_back(AssetHandle<>(load));
    return held;
}

Task<> KeyedAssets::UnloadUnused() {
    The<Assets>().ForgetUnused();
    co_await NextFrame();
}

AssetHandle<SceneInstance> KeyedAssets::LoadScene(const std::string& key, SceneMode mode, int priority) {
    const std::vector<std::string> addresses = index->FindAddresses(key);
    if (addresses.empty()) return Begin(key).As<SceneInstance>();
    // Made anew at each call and not looked up in `loads`, so a key asked for twice runs two
    // operations.
    const OperationPointer load = MakeOperation(key);
    return Start(load, OpenScene(load, addresses.front(), mode, priority)).As<SceneInstance>();
}

Task<std::any> KeyedAssets::OpenScene(OperationPointer load, std::string address, SceneMode mode,
                                      int priority) {
    // Runs under the scene's own load, which thus holds the bundles and parts.
    const std::any loaded = co_await LoadOne(load, address, priority);
    const auto data = std::dynamic_pointer_cast<SceneData>(std::any_cast<std::shared_ptr<Asset>>(loaded));
    if (!data) throw Error(fmt::format("'{}' is no scene.", address));
    load->Token().ThrowIfCancelled();
    World& world = The<World>();
    const Ref<Scene> scene = co_await world.Load(data, mode);
    // World gets no token, so a cancellation during its load is noticed only here; the scene is
    // then unloaded again without waiting for the end of that.
    if (load->Token().IsCancelled()) Detach(world.Unload(scene));
    co_return std::any(SceneInstance{scene});
}

static Task<std::any> Close(AssetHandle<SceneInstance> loaded, KeyedAssets::WhenUnloaded then) {
    if (!loaded.IsValid() || loaded.Status() != LoadStatus::Succeeded)
        throw StateError("The handle stands for no loaded scene.");
    co_await The<World>().Unload(loaded.Result().scene);
    // Comes last, since the last release drops the result, from which the scene is read above.
    if (then == KeyedAssets::WhenUnloaded::ReleaseHandle) loaded.Release();
    co_return std::any();
}

AssetHandle<> KeyedAssets::UnloadScene(AssetHandle<SceneInstance> loaded, WhenUnloaded then) {
    return Start(MakeOperation("the end of " + loaded.DebugName()), Close(loaded, then));
}

}  // namespace platform

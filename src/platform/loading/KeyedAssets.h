#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "platform/description/Records.h"
#include "platform/loading/AssetHandle.h"
#include "platform/objects/World.h"
#include "platform/web/HttpClient.h"

namespace platform {

class AssetIndex;
class AssetReference;
class BundleStore;
class CatalogueStore;
class Workers;
struct PackedAsset;
struct PackedBundle;

// Where something lies that a key stands for: an asset by its address, a bundle by its path or web address.
struct AssetLocation {
    std::string internalId;
    std::string primaryKey;
    std::vector<std::shared_ptr<const AssetLocation>> dependencies;  // the bundles that it takes to load it
    std::shared_ptr<const PackedBundle> bundle;                      // of a bundle's own location
};
using AssetLocations = std::vector<std::shared_ptr<const AssetLocation>>;

// What several keys stand for together: the first one alone, any of them, or all of them at once.
enum class MergeMode { First = 0, Union = 1, Intersection = 2 };
BOOST_DESCRIBE_ENUM(MergeMode, First, Union, Intersection)

// "settings.json" in the runtime path: where the catalogues are, in order of precedence. Each is a path in
// the runtime path or, for one on a server, the address of its hash.
struct CatalogLocation {
    std::string internalId;
    BOOST_DESCRIBE_CLASS(CatalogLocation, (), (internalId), (), ())
};
struct RuntimeSettings {
    std::vector<CatalogLocation> catalogLocations;
    BOOST_DESCRIBE_CLASS(RuntimeSettings, (), (catalogLocations), (), ())
};

struct SceneInstance {
    Ref<Scene> scene;
};

// A request for a catalogue or bundle that is about to be sent.
struct AssetRequest {
    std::string address;
    HttpHeaders headers;
};
using RequestHook = std::function<void(AssetRequest&)>;

// A key that no asset answers to.
class InvalidKeyError : public Error {
public:
    using Error::Error;
};

// A web request for content that has failed.
class RemoteProviderError : public Error {
public:
    struct WebResult {
        std::string error;
        int status = 0;  // 0 without an answer
    };

    RemoteProviderError(const std::string& message, WebResult result)
        : Error(message), result(std::move(result)) {}
    const std::optional<WebResult>& Result() const { return result; }

private:
    std::optional<WebResult> result;
};

// Assets by key, from the app's own bundles or a server; The<KeyedAssets>(). A key is an asset's address, its
// GUID or one of its labels.
//
// Every operation gives a handle, begun with one reference. Files are read, unpacked and decoded by workers;
// what handles tell changes at frame steps.
class KeyedAssets : public Living {
public:
    KeyedAssets();
    ~KeyedAssets() override;

    // The folder of the built-in content. Without one, only the shelves of `Assets` are known.
    const std::filesystem::path& RuntimePath() const;
    void SetRuntimePath(std::filesystem::path path);

    // An internal id as it is opened: through the transform, if one is set.
    std::string ResolveInternalId(const std::string& internalId) const;
    void SetInternalIdTransform(std::function<std::string(const std::string&)> transform);

    // A record from a JSON file that lies at the location, read anew at each call.
    template <class T>
    AssetHandle<T> LoadJson(const AssetLocation& location) {
        return LoadFile(location, [](const std::string& text) -> std::any { return ReadJsonAs<T>(text); })
            .template As<T>();
    }
    AssetHandle<RuntimeSettings> LoadRuntimeSettings() {
        return LoadJson<RuntimeSettings>(
            {.internalId = ResolveInternalId(RuntimePath().string() + "/settings.json"),
             .primaryKey = "RuntimeData"});
    }

    // Takes the catalogues on this device. The first operation does so by itself; no network is needed.
    AssetHandle<> Initialise();

    // The catalogues, by id, of which the server has another version; and their update, which leaves
    // everything that is loaded or cached as it is.
    AssetHandle<std::vector<std::string>> CheckForCatalogUpdates();
    AssetHandle<std::vector<std::string>> UpdateCatalogs(std::vector<std::string> ids);

    // New catalogues replace the old ones when the task that this gives has ended.
    void SetUpdateMoment(std::function<Task<>()> moment);

    // Unknown keys stand for nothing, which is no error.
    AssetHandle<AssetLocations> Locate(std::vector<std::string> keys, MergeMode mode = MergeMode::Union);

    // Bytes that would have to come from a server.
    AssetHandle<int64_t> GetDownloadSize(AssetLocations locations);

    // Fetches what the locations depend on. It goes on until the handle is released.
    AssetHandle<> DownloadDependencies(AssetLocations locations);
    AssetHandle<> DownloadDependencies(const std::string& key);

    bool IsCacheReady() const;
    AssetHandle<bool> CleanBundleCache();  // of what no catalogue names and nobody uses; false: not all of it
    bool ClearBundleCache();               // of everything that nobody uses

    // Called just before each request for a catalogue or bundle. Gives back the hook that was set before, to
    // be called from the new one or to be restored.
    RequestHook SetRequestHook(RequestHook hook);

    // One asset. An unknown key fails with `InvalidKeyError`.
    template <class T>
    AssetHandle<T> Load(const std::string& key) {
        return Begin(key).template As<T>();
    }
    template <class T>
    AssetHandle<T> Load(const AssetReference& reference) {
        return Begin(reference).template As<T>();
    }

    // All assets of a key, in the catalogue's order; each is told as soon as all of them are there.
    template <class T>
    AssetHandle<std::vector<std::shared_ptr<T>>> LoadAll(const std::string& key,
                                                         std::function<void(std::shared_ptr<T>)> each = {}) {
        return BeginAll(key,
                        [each = std::move(each)](const std::shared_ptr<Asset>& asset) {
                            auto fitting = std::dynamic_pointer_cast<T>(asset);
                            if (each && fitting) each(std::move(fitting));
                        })
            .template As<std::vector<std::shared_ptr<T>>>();
    }

    // A load of something that is known already, or that throws; both are told at the next frame step.
    AssetHandle<> Answer(std::string debugName, std::function<std::any()> work);

    // Gives back one reference to an asset that was loaded here; others are ignored.
    void Release(const Asset* asset);
    void Release(const std::shared_ptr<Asset>& asset) { Release(asset.get()); }

    // A scene, which comes to life at the end of a frame. Those with a higher priority are read first.
    static constexpr int usualPriority = 100;
    AssetHandle<SceneInstance> LoadScene(const std::string& key, SceneMode mode = SceneMode::Single,
                                         int priority = usualPriority);

    // By the handle of its load, which is released at the end if so wished.
    enum class WhenUnloaded { KeepHandle, ReleaseHandle };
    AssetHandle<> UnloadScene(AssetHandle<SceneInstance> loaded,
                              WhenUnloaded then = WhenUnloaded::ReleaseHandle);

    // Forgets all that nobody refers to.
    Task<> UnloadUnused();

    // The loads that hold an asset or will, for whoever looks for leftovers.
    std::vector<AssetHandle<>> HeldLoads() const;

private:
    class Operation;
    class Shelf;
    using AssetPointer = std::shared_ptr<const PackedAsset>;
    using OperationPointer = std::shared_ptr<Operation>;

    AssetHandle<> LoadFile(const AssetLocation& location, std::function<std::any(const std::string&)> read);
    AssetHandle<> Begin(const std::string& key);
    AssetHandle<> Begin(const AssetReference& reference);
    AssetHandle<> BeginAll(const std::string& key, std::function<void(const std::shared_ptr<Asset>&)> each);

    // Each operation is a task; its handles learn at a frame step how that has ended.
    OperationPointer MakeOperation(std::string debugName);
    AssetHandle<> Start(const OperationPointer& load, Task<std::any> task);
    void Forget(const OperationPointer& load);

    OperationPointer LoadAddress(const std::string& address);
    Task<std::any> LoadOne(OperationPointer load, std::string address, int priority);
    Task<std::any> LoadPacked(OperationPointer load, AssetPointer asset, int priority);
    Task<std::any> LoadGroup(OperationPointer load, std::function<void(const std::shared_ptr<Asset>&)> each);
    Task<std::any> OpenScene(OperationPointer load, std::string address, SceneMode mode, int priority);
    Task<std::any> Fetch(OperationPointer load, AssetLocations wanted);
    Task<std::any> FindUpdates(OperationPointer load);
    Task<std::any> Update(OperationPointer load, std::vector<std::string> ids);
    void Serve();

    std::unique_ptr<Workers> workers;
    std::unique_ptr<BundleStore> store;
    std::unique_ptr<CatalogueStore> catalogues;
    std::unique_ptr<AssetIndex> index;

    std::vector<OperationPointer> running;
    // Those that somebody still has to give back, whether or not he kept the handle.
    std::unordered_map<std::string, OperationPointer> loads;     // of single assets, by address
    std::unordered_map<const Asset*, OperationPointer> byAsset;  // the same, once the asset is there
    std::vector<OperationPointer> groups;
};

}  // namespace platform

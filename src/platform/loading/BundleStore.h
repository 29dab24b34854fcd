#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <unordered_map>
#include <vector>

#include "platform/assets/Assets.h"
#include "platform/loading/Catalogue.h"
#include "platform/loading/KeyedAssets.h"
#include "platform/tasks/Cancellation.h"

namespace platform {

class Workers;

bool IsWebAddress(std::string_view internalId);

// The bundles that the assets lie in, each once, that of the last asset first.
std::vector<Catalogue::BundlePointer> BundlesOf(const std::vector<Catalogue::AssetPointer>& assets);

// For any thread.
AssetFile ReadPacked(const PackedAsset& asset, const std::filesystem::path& bundle);

// How far a load has come.
struct LoadProgress {
    int64_t expected = 0;                                  // bytes from the server
    std::vector<std::shared_ptr<const int64_t>> received;  // of each transfer
    float made = 0;                                        // 0 to 1, of what is not transfer

    DownloadStatus Download() const;
    float Whole() const;
};

// The bundles on this device: those that came with the app, and a cache for those from a server. The cache
// goes by plain name and content, whatever the address was; a file is written beside, checked and only then
// renamed, and a damaged one counts as absent.
class BundleStore {
public:
    using Bundle = Catalogue::BundlePointer;

    BundleStore(Workers& workers, std::filesystem::path cacheFolder);

    void SetRuntimePath(std::filesystem::path path) { runtimePath = std::move(path); }
    RequestHook SetRequestHook(RequestHook hook) { return std::exchange(requestHook, std::move(hook)); }
    void SetIdTransform(std::function<std::string(const std::string&)> transform) {
        idTransform = std::move(transform);
    }
    std::string Resolve(const std::string& internalId) const {
        return idTransform ? idTransform(internalId) : internalId;
    }

    // Throws for a name that leads elsewhere.
    std::filesystem::path PathOf(const PackedBundle& bundle) const;
    bool IsHere(const PackedBundle& bundle) const;

    // Brings all of them here. There is one transfer for a bundle, whoever waits for it; it ends early when
    // nobody does any more. Throws `RemoteProviderError`.
    Task<> Fetch(std::vector<Bundle> bundles, std::shared_ptr<LoadProgress> progress,
                 CancellationToken token);
    Task<std::string> FetchText(std::string address, CancellationToken token);

    // Keeps the bundle's file as long as somebody has what this gives.
    std::shared_ptr<const void> Use(const PackedBundle& bundle);

    bool IsReady() const;

    // Removes the files that are not in use and, by the hash of their bytes, not wanted. False when one
    // stays.
    bool Remove(const std::function<bool(const std::string& hash)>& isWanted);

private:
    struct Transfer;
    class Share;

    std::shared_ptr<Share> Join(const Bundle& bundle);
    Task<> Run(std::shared_ptr<Transfer> transfer);
    Task<HttpResponse> Send(HttpRequest request);
    Task<bool> IsSound(Bundle bundle);

    Workers& workers;
    std::filesystem::path cacheFolder;
    std::filesystem::path runtimePath;
    RequestHook requestHook;
    std::function<std::string(const std::string&)> idTransform;
    std::map<std::string, std::weak_ptr<Share>> transfers;            // by the bundle's hash
    std::unordered_map<std::string, std::weak_ptr<const void>> used;  // by the bundle's hash
    std::set<std::string> sound;                                      // hashes of files that were checked
    uint64_t lastTransfer = 0;
};

}  // namespace platform

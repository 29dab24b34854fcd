#include "assets/delivery/RemoteResourcesDownloader.h"

#include <algorithm>

#include <boost/describe/enum_to_string.hpp>
#include <fmt/ranges.h>

#include "platform/loading/BundleStore.h"

namespace Olm_Core::RemoteAssetDelivery {

using namespace AssetUtils::AssetOperationExtensions;

// Waits for an operation and releases it. `what` stands behind the server's words in the error.
template <class T>
static Task<AssetUtils::OperationResult<T>> Await(AssetHandle<T> operation, std::string what,
                                                  CancellationToken cancellationToken) {
    try {
        co_return co_await ProcessHandleSafely(operation, cancellationToken);
    } catch (const std::exception& error) {
        const auto* const provider = FindInChain<RemoteProviderError>(&error);
        if (!provider) throw;
        throw RemoteResourceException(provider->Result()->error + what, Caught());
    }
}

static Task<AssetLocations> LoadResourceLocations(KeyGroup keys, MergeMode mergeMode,
                                                  CancellationToken cancellationToken) {
    const std::string what =
        fmt::format(" while loading resource locations for keys {} with merge mode {}", fmt::join(keys, ","),
                    boost::describe::enum_to_string(mergeMode, ""));
    co_return (co_await Await(The<KeyedAssets>().Locate(keys, mergeMode), what, cancellationToken)).result;
}

Task<bool> RemoteResourcesDownloader::IsDownloaded(KeyGroup keys, MergeMode mergeMode,
                                                   CancellationToken cancellationToken) {
    const AssetLocations locations = co_await LoadResourceLocations(keys, mergeMode, cancellationToken);
    const auto size = co_await Await(The<KeyedAssets>().GetDownloadSize(locations),
                                     " when trying to get download size", cancellationToken);
    co_return size.result == 0;
}

Task<std::vector<std::string>> RemoteResourcesDownloader::GetBundlesForKeys(
    KeyGroup keys, MergeMode mergeMode, CancellationToken cancellationToken) {
    std::vector<std::string> urls;
    for (const auto& location : co_await LoadResourceLocations(keys, mergeMode, cancellationToken))
        for (const auto& dependency : location->dependencies) {
            const std::string& url = dependency->internalId;
            if (IsWebAddress(url) && std::ranges::find(urls, url) == urls.end()) urls.push_back(url);
        }
    co_return urls;
}

Task<LoadStatus> RemoteResourcesDownloader::Download(KeyGroup keys, ProgressHandler downloadProgressHandler,
                                                     ProgressHandler overallProgressHandler,
                                                     MergeMode mergeMode,
                                                     CancellationToken cancellationToken) {
    const AssetLocations locations = co_await LoadResourceLocations(keys, mergeMode, cancellationToken);
    const AssetHandle<> download = The<KeyedAssets>().DownloadDependencies(locations);
    if (downloadProgressHandler)
        Detach(UpdateDownloadProgress(download, downloadProgressHandler, cancellationToken));
    if (overallProgressHandler)
        Detach(UpdateOverallOperationProgress(download, overallProgressHandler, cancellationToken));
    const std::string what = fmt::format(" for keys {}", fmt::join(keys, ","));
    co_return (co_await Await(download, what, cancellationToken)).status;
}

Task<LoadStatus> RemoteResourcesDownloader::UpdateCatalogs(CancellationToken cancellationToken) {
    auto& assets = The<KeyedAssets>();
    const auto found = co_await Await(assets.CheckForCatalogUpdates(), " while checking for catalog updates",
                                      cancellationToken);
    if (found.result.empty()) co_return LoadStatus::Succeeded;
    co_return (
        co_await Await(assets.UpdateCatalogs(found.result), " while updating catalogs", cancellationToken))
        .status;
}

}  // namespace Olm_Core::RemoteAssetDelivery

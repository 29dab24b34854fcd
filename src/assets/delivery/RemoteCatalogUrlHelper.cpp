#include "assets/delivery/RemoteCatalogUrlHelper.h"

#include <algorithm>

#include "backend/http/Url.h"
#include "core/resources/AssetOperationExtensions.h"
#include "platform/loading/BundleStore.h"
#include "platform/loading/KeyedAssets.h"

namespace Olm_Core::RemoteAssetDelivery {

using AssetUtils::AssetOperationExtensions::ProcessHandleSafely;

static Task<std::vector<CatalogLocation>> ReadLocations(CancellationToken cancellationToken) {
    const auto settings =
        co_await ProcessHandleSafely(The<KeyedAssets>().LoadRuntimeSettings(), std::move(cancellationToken));
    co_return settings.result.catalogLocations;
}

Task<bool> RemoteCatalogUrlHelper::RemoteCatalogExist(CancellationToken cancellationToken) {
    const auto locations = co_await ReadLocations(std::move(cancellationToken));
    co_return std::ranges::any_of(locations, IsWebAddress, &CatalogLocation::internalId);
}

static std::string ReplaceAll(std::string text, std::string_view from, std::string_view to) {
    for (size_t at = 0; (at = text.find(from, at)) != std::string::npos; at += to.size())
        text.replace(at, from.size(), to);
    return text;
}

Task<std::vector<std::string>> RemoteCatalogUrlHelper::GetRemoteCatalogUrlAsync(
    CancellationToken cancellationToken) {
    const auto locations = co_await ReadLocations(std::move(cancellationToken));
    if (locations.empty()) throw StateError("The content has no catalogue.");
    const std::string& hash = locations.front().internalId;
    co_return std::vector{hash, ReplaceAll(hash, ".hash", ".json")};
}

static std::string PathInBucket(const std::string& address, const std::string& bucketName) {
    const auto url = Fenn::Networking::Url::Parse(address);
    if (!url) throw FormatError(fmt::format("'{}' is no web address.", WithoutQuery(address)));
    std::string path = url->Path;
    if (path.starts_with('/')) path.erase(0, 1);
    const std::string bucket = bucketName + "/";
    if (!bucketName.empty() && EqualIgnoringCase(path.substr(0, bucket.size()), bucket))
        path.erase(0, bucket.size());
    return path;
}

std::vector<std::string> RemoteCatalogUrlHelper::FormatUrlsForRequest(const std::vector<std::string>& urls,
                                                                      const std::string& bucketName) {
    std::vector<std::string> paths;
    for (const std::string& url : urls) paths.push_back(PathInBucket(url, bucketName));
    return paths;
}

}  // namespace Olm_Core::RemoteAssetDelivery

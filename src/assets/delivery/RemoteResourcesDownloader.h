#pragma once

#include <list>
#include <string>
#include <vector>

#include "core/resources/AssetOperationExtensions.h"
#include "platform/loading/KeyedAssets.h"

namespace Olm_Core::RemoteAssetDelivery {

// Keys or labels that together stand for one download.
using KeyGroup = std::vector<std::string>;
using KeyGroups = std::list<KeyGroup>;

// The server of the content has failed us.
class RemoteResourceException : public Error {
public:
    using Error::Error;
};

// What downloads ask of the keyed assets. Their failures pass on, those of the server as a
// `RemoteResourceException`.
class RemoteResourcesDownloader : public Living {
public:
    using ProgressHandler = AssetUtils::AssetOperationExtensions::ProgressHandler;

    // Also true for keys that stand for nothing.
    Task<bool> IsDownloaded(KeyGroup keys, MergeMode mergeMode, CancellationToken cancellationToken);

    // The addresses of all bundles on a server, each once.
    Task<std::vector<std::string>> GetBundlesForKeys(KeyGroup keys, MergeMode mergeMode,
                                                     CancellationToken cancellationToken);

    Task<LoadStatus> Download(KeyGroup keys, ProgressHandler downloadProgressHandler,
                              ProgressHandler overallProgressHandler, MergeMode mergeMode,
                              CancellationToken cancellationToken);

    Task<LoadStatus> UpdateCatalogs(CancellationToken cancellationToken);
};

}  // namespace Olm_Core::RemoteAssetDelivery

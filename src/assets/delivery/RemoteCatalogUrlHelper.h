#pragma once

#include <string>
#include <vector>

#include "platform/tasks/Task.h"

namespace Olm_Core::RemoteAssetDelivery {

// Where the content's catalogues are, by the settings that came with the app, and what the signer calls a
// file.
class RemoteCatalogUrlHelper {
public:
    static Task<bool> RemoteCatalogExist(CancellationToken cancellationToken);

    // The addresses of the first catalogue: that of its hash, then that of the catalogue itself.
    static Task<std::vector<std::string>> GetRemoteCatalogUrlAsync(CancellationToken cancellationToken);

    // "https://host/bucket/a/b?c" → "a/b". Throws a `FormatError` for what is no address.
    static std::vector<std::string> FormatUrlsForRequest(const std::vector<std::string>& urls,
                                                         const std::string& bucketName);
};

}  // namespace Olm_Core::RemoteAssetDelivery

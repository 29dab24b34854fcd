#include "assets/delivery/DownloadTask.h"

namespace Olm_Core::RemoteAssetDelivery {

Task<> DownloadTask::Run(CancellationToken cancellationToken) {
    if (co_await _remoteResourcesDownloader->IsDownloaded(_assetKeys, _mergeMode, cancellationToken))
        co_return;
    co_await _signatureProvider->RequestSignaturesForUrlsAsync(
        co_await _remoteResourcesDownloader->GetBundlesForKeys(_assetKeys, _mergeMode, cancellationToken),
        cancellationToken);
    co_await _remoteResourcesDownloader->Download(_assetKeys, nullptr, nullptr, _mergeMode,
                                                  cancellationToken);
}

}  // namespace Olm_Core::RemoteAssetDelivery

#pragma once

#include "assets/delivery/RemoteResourcesDownloader.h"
#include "assets/delivery/SignatureProvider.h"

namespace Olm_Core::RemoteAssetDelivery {

class IQueueTask {
public:
    virtual ~IQueueTask() = default;
    virtual Task<> Run(CancellationToken cancellationToken) = 0;
};

// Signs and fetches what a key group still lacks.
class DownloadTask : public IQueueTask, public Living {
public:
    DownloadTask(KeyGroup assetKeys, MergeMode mergeMode,
                 std::shared_ptr<RemoteResourcesDownloader> remoteResourcesDownloader,
                 std::shared_ptr<SignatureProvider> signatureProvider)
        : _assetKeys(std::move(assetKeys)),
          _mergeMode(mergeMode),
          _remoteResourcesDownloader(std::move(remoteResourcesDownloader)),
          _signatureProvider(std::move(signatureProvider)) {}

    Task<> Run(CancellationToken cancellationToken) override;

private:
    KeyGroup _assetKeys;
    MergeMode _mergeMode;
    std::shared_ptr<RemoteResourcesDownloader> _remoteResourcesDownloader;
    std::shared_ptr<SignatureProvider> _signatureProvider;
};

class DownloadTaskFactory {
public:
    DownloadTaskFactory(std::shared_ptr<RemoteResourcesDownloader> remoteResourcesDownloader,
                        std::shared_ptr<SignatureProvider> signatureProvider)
        : _remoteResourcesDownloader(std::move(remoteResourcesDownloader)),
          _signatureProvider(std::move(signatureProvider)) {}

    std::shared_ptr<IQueueTask> Create(KeyGroup assetKeys, MergeMode mergeMode) const {
        return std::make_shared<DownloadTask>(std::move(assetKeys), mergeMode, _remoteResourcesDownloader,
                                              _signatureProvider);
    }

private:
    std::shared_ptr<RemoteResourcesDownloader> _remoteResourcesDownloader;
    std::shared_ptr<SignatureProvider> _signatureProvider;
};

}  // namespace Olm_Core::RemoteAssetDelivery

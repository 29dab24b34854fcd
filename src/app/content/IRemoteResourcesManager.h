#pragma once

#include "assets/delivery/RemoteResourcesDownloader.h"
#include "assets/delivery/SignatureProvider.h"

namespace Varrow::Tindle::RemoteAssetDelivery {

using Olm_Core::RemoteAssetDelivery::KeyGroup;
using Olm_Core::RemoteAssetDelivery::KeyGroups;
using Olm_Core::RemoteAssetDelivery::SignatureProvider;

// Brings content from the server to this device.
class IRemoteResourcesManager : public Disposable {
public:
    virtual Task<> InitializeAsync(std::shared_ptr<SignatureProvider> signatureProvider,
                                   int maxConcurrentDownloads, CancellationToken cancellationToken) = 0;

    // Fetches in the background what all activities need; returns at once.
    virtual void UpdateRemoteResourcesAsync(CancellationToken cancellationToken = {}) = 0;

    // What an activity needs, before its launch. Ends as cancelled when something is missing and there is no
    // network.
    virtual Task<> DownloadActivityAsync(KeyGroups assetKeys, CancellationToken cancellationToken) = 0;
};

// For an app that has everything with it.
class EmbeddedResourcesManager : public IRemoteResourcesManager {
public:
    Task<> InitializeAsync(std::shared_ptr<SignatureProvider>, int, CancellationToken) override { return {}; }
    void UpdateRemoteResourcesAsync(CancellationToken) override {}
    Task<> DownloadActivityAsync(KeyGroups, CancellationToken) override { return {}; }
    void Dispose() override {}
};

}  // namespace Varrow::Tindle::RemoteAssetDelivery

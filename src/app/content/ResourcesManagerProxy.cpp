/*
 * Starts the asset system, asks whether a remote catalogue exists, and forwards later calls to the
 * manager picked by the answer. InitializeAsync must have got as far as that choice before an
 * update or a download is asked for, as both go through Chosen(), which throws StateError until
 * then. Dispose may come earlier and does nothing in that case.
 */
#include "app/content/ResourcesManagerProxy.h"

#include "app/content/RemoteResourcesManager.h"
#include "assets/delivery/RemoteCatalogUrlHelper.h"

namespace Varrow::Tindle::RemoteAssetDelivery {

using Olm_Core::RemoteAssetDelivery::RemoteCatalogUrlHelper;

// A catalogue that cannot be read is logged where it is opened, and the others serve.
static Task<> InitializeAssetSystemAsync(CancellationToken cancellationToken) {
    const AssetHandle<> start = The<KeyedAssets>().Initialise();
    try {
        co_await Olm_Core::AssetUtils::AssetOperationExtensions::ProcessHandleSafely(start,
                                                                                     cancellationToken);
    } catch (const Error&) {
    }
}

Task<> ResourcesManagerProxy::InitializeAsync(std::shared_ptr<SignatureProvider> signatureProvider,
                                              int maxConcurrentDownloads,
                                              CancellationToken cancellationToken) {
    co_await InitializeAssetSystemAsync(cancellationToken);
    if (co_await RemoteCatalogUrlHelper::RemoteCatalogExist(cancellationToken))
        _resourcesManager =
            std::make_shared<RemoteResourcesManager>(_connectionStatusManager, _activityCatalogueProvider);
    else
        _resourcesManager = std::make_shared<EmbeddedResourcesManager>();
    // The choice is already stored here, so a call that comes during this wait reaches a manager
    // that is still initialising.
    co_await _resourcesManager->InitializeAsync(signatureProvider, maxConcurrentDownloads, cancellationToken);
    // Should the manager return normally despite a cancelled token, the caller still gets an
    // exception and does not go on.
    cancellationToken.ThrowIfCancelled();
}

void ResourcesManagerProxy::UpdateRemoteResourcesAsync(CancellationToken cancellationToken) {
    Chosen().UpdateRemoteResourcesAsync(std::move(cancellationToken));
}

Task<> ResourcesManagerProxy::DownloadActivityAsync(KeyGroups assetKeys,
                                                    CancellationToken cancellationToken) {
    // No coroutine: the StateError from Chosen() is thrown by the call itself, not when the task
    // is awaited.
    return Chosen().DownloadActivityAsync(std::move(assetKeys), std::move(cancellationToken));
}

void ResourcesManagerProxy::Dispose() {
    if (_resourcesManager) _resourcesManager->Dispose();
}

IRemoteResourcesManager& ResourcesManagerProxy::Chosen() const {
    if (!_resourcesManager) throw StateError("The content has not been looked at yet.");
    return *_resourcesManager;
}

}  // namespace Varrow::Tindle::RemoteAssetDelivery

#pragma once

#include "app/catalogue/ActivityCatalogueProvider.h"
#include "app/content/IRemoteResourcesManager.h"
#include "backend/http/IConnectionStatusManager.h"

namespace Varrow::Tindle::RemoteAssetDelivery {

// Finds out at its start whether there is content on a server, and leaves the rest to the manager for that
// case. Nothing else can be asked of it before.
class ResourcesManagerProxy : public IRemoteResourcesManager, public Living {
public:
    ResourcesManagerProxy(Ref<Fenn::Networking::IConnectionStatusManager> connectionStatusManager,
                          Ref<Activities::ActivityCatalogueProvider> activityCatalogueProvider)
        : _connectionStatusManager(std::move(connectionStatusManager)),
          _activityCatalogueProvider(std::move(activityCatalogueProvider)) {}

    Task<> InitializeAsync(std::shared_ptr<SignatureProvider> signatureProvider, int maxConcurrentDownloads,
                           CancellationToken cancellationToken) override;
    void UpdateRemoteResourcesAsync(CancellationToken cancellationToken = {}) override;
    Task<> DownloadActivityAsync(KeyGroups assetKeys, CancellationToken cancellationToken) override;
    void Dispose() override;

private:
    IRemoteResourcesManager& Chosen() const;

    Ref<Fenn::Networking::IConnectionStatusManager> _connectionStatusManager;
    Ref<Activities::ActivityCatalogueProvider> _activityCatalogueProvider;
    std::shared_ptr<IRemoteResourcesManager> _resourcesManager;
};

}  // namespace Varrow::Tindle::RemoteAssetDelivery

/*
 * Declares the manager that ResourcesManagerProxy creates when a remote catalogue exists.
 * Construction only stores the connection and catalogue services; InitializeAsync brings the
 * signature provider and the limit on parallel downloads, so it comes before the other calls.
 * ActivityFlow awaits DownloadActivityAsync through the interface, while
 * UpdateRemoteResourcesAsync gives its caller nothing to wait for. Inside, plans travel as
 * KeyGroups from one private step to the next.
 */
#pragma once

#include "app/catalogue/ActivityCatalogueProvider.h"
#include "app/content/IRemoteResourcesManager.h"
#include "assets/delivery/DownloadQueueManager.h"
#include "backend/http/IConnectionStatusManager.h"

namespace Varrow::Tindle::RemoteAssetDelivery {

// Keeps this device's content complete. It plans anew whenever the app comes online and when another language
// is chosen; a launch comes first and holds the rest back.
class RemoteResourcesManager : public IRemoteResourcesManager, public Living {
public:
    RemoteResourcesManager(Ref<Fenn::Networking::IConnectionStatusManager> connectionStatusManager,
                           Ref<Activities::ActivityCatalogueProvider> activityCatalogueProvider)
        : _connectionStatusManager(std::move(connectionStatusManager)),
          _activityCatalogueProvider(std::move(activityCatalogueProvider)) {}

    Task<> InitializeAsync(std::shared_ptr<SignatureProvider> signatureProvider, int maxConcurrentDownloads,
                           CancellationToken cancellationToken) override;
    // Returns void, so neither its end nor a later failure reaches the caller as a task.
    void UpdateRemoteResourcesAsync(CancellationToken cancellationToken = {}) override;
    Task<> DownloadActivityAsync(KeyGroups assetKeys, CancellationToken cancellationToken) override;
    void Dispose() override;

private:
    void SignRequests();
    Task<> UpdateCatalogsAsync(CancellationToken cancellationToken);
    void SubscribeToServices();

    Task<> PlanDownloads(CancellationToken cancellationToken);
    Task<> PrepareDownloadQueueAsync(KeyGroups plan, CancellationToken cancellationToken);
    // Takes a plan and gives one back; the caller has to go on with the result, as its own copy
    // stays unchanged.
    Task<KeyGroups> RemoveKeysForDownloadedBundles(KeyGroups plan, CancellationToken cancellationToken);
    Task<bool> IsDownloaded(KeyGroup keys, CancellationToken cancellationToken);

    Ref<Fenn::Networking::IConnectionStatusManager> _connectionStatusManager;
    Ref<Activities::ActivityCatalogueProvider> _activityCatalogueProvider;
    // Exists from construction on, whereas the signature provider and the queue manager below
    // start as null.
    std::shared_ptr<Olm_Core::RemoteAssetDelivery::RemoteResourcesDownloader> _remoteResourcesDownloader =
        std::make_shared<Olm_Core::RemoteAssetDelivery::RemoteResourcesDownloader>();
    std::shared_ptr<SignatureProvider> _signatureProvider;
    std::shared_ptr<Olm_Core::RemoteAssetDelivery::DownloadQueueManager> _downloadQueueManager;
    CancellationSource _activeDownloadCts;  // of the plan being made
    bool _initialized = false;
    bool _hasAskedForCatalogs = false;
};

}  // namespace Varrow::Tindle::RemoteAssetDelivery

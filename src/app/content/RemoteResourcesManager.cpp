/*
 * Brings remote content to the device along two paths. Background updates plan groups for all
 * activities, drop those already here and hand the rest to the download queue; a launch does the
 * same for one activity, but downloads directly and pauses the queue meanwhile. InitializeAsync
 * creates the queue manager and installs request signing, and both paths wait for _initialized
 * before they touch the queue. Afterwards a return of the network or a change of language starts a
 * new background plan, which cancels the one before.
 */
#include "app/content/RemoteResourcesManager.h"

#include "app/content/AssetKeyUtils.h"
#include "assets/delivery/RemoteCatalogUrlHelper.h"
#include "platform/locales/Locales.h"

namespace Varrow::Tindle::RemoteAssetDelivery {

using Fenn::Networking::InternetConnectionStatus;
using Olm_Core::RemoteAssetDelivery::DownloadQueueManager;
using Olm_Core::RemoteAssetDelivery::DownloadTaskFactory;
using Olm_Core::RemoteAssetDelivery::RemoteCatalogUrlHelper;
using Olm_Core::RemoteAssetDelivery::RemoteResourceException;
using Olm_Core::RemoteAssetDelivery::SignatureProviderException;

Task<> RemoteResourcesManager::InitializeAsync(std::shared_ptr<SignatureProvider> signatureProvider,
                                               int maxConcurrentDownloads,
                                               CancellationToken cancellationToken) {
    cancellationToken.ThrowIfCancelled();
    _signatureProvider = signatureProvider;
    _downloadQueueManager = std::make_shared<DownloadQueueManager>(
        maxConcurrentDownloads, DownloadTaskFactory(_remoteResourcesDownloader, _signatureProvider));
    SignRequests();
    // Set after the signer, queue and hook exist, because waiting launches and plans use them at
    // once, and before the network calls, so that a slow catalogue update does not hold up a
    // launch.
    _initialized = true;  // what is here can be played
    if (co_await _connectionStatusManager->IsConnectedToInternet())
        co_await UpdateCatalogsAsync(cancellationToken);
    // UpdateCatalogsAsync turns exceptions into a warning, so the token is asked again; a
    // cancelled start then leaves no subscriptions behind.
    cancellationToken.ThrowIfCancelled();
    SubscribeToServices();
}

// Requests that others have set a hook for are theirs first; without this manager they are theirs alone.
void RemoteResourcesManager::SignRequests() {
    auto& assets = The<KeyedAssets>();
    // Setting null is how the earlier hook is obtained. It runs first, so the signed address is
    // looked up for whatever address it left.
    const RequestHook earlier = assets.SetRequestHook(nullptr);
    assets.SetRequestHook([earlier, self = Ref<RemoteResourcesManager>(this)](AssetRequest& request) {
        if (earlier) earlier(request);
        if (!self) return;
        if (auto signedUrl = self->_signatureProvider->TryGetSignedUrl(request.address))
            request.address = std::move(*signedUrl);
    });
}

// Once, as soon as there is a network. Without new catalogues the old ones serve.
Task<> RemoteResourcesManager::UpdateCatalogsAsync(CancellationToken cancellationToken) {
    // The flag is set before the first await, so a call made during the update returns without
    // starting another. A failed update is not repeated.
    if (std::exchange(_hasAskedForCatalogs, true)) co_return;
    try {
        // The signatures must be there before the download, as the request hook just looks them
        // up.
        co_await _signatureProvider->RequestSignaturesForUrlsAsync(
            co_await RemoteCatalogUrlHelper::GetRemoteCatalogUrlAsync(cancellationToken), cancellationToken);
        co_await _remoteResourcesDownloader->UpdateCatalogs(cancellationToken);
        // A failure above skips this, so the cache is left alone unless the catalogues were
        // updated.
        if (The<KeyedAssets>().IsCacheReady())
            co_await Olm_Core::AssetUtils::AssetCacheUtils::ClearCacheAsync(false, cancellationToken);
    } catch (const std::exception& error) {
        Log::Warning("The catalogues could not be updated: " + DescribeChain(error));
    }
}

void RemoteResourcesManager::SubscribeToServices() {
    _connectionStatusManager->Status().Watch(this, [this](InternetConnectionStatus status) {
        if (status == InternetConnectionStatus::Online) UpdateRemoteResourcesAsync();
    });
    The<Locales>().SelectedChanged().Add(this, [this](Ref<Locale>) { UpdateRemoteResourcesAsync(); });
}

void RemoteResourcesManager::Dispose() {
    // Cancelling first stops a plan that is still being made from filling the queue. The queue
    // manager is null if InitializeAsync has not got that far.
    _activeDownloadCts.Cancel();
    if (_downloadQueueManager) _downloadQueueManager->Dispose();
    EndLife();  // and with it all that it listens to
}

static KeyGroups WithLocalisedKeys(const KeyGroups& groups) {
    return AssetKeyUtils::PrepareKeysQueue(groups, AssetKeyUtils::TransformToLocalizationKeys(groups),
                                           AssetKeyUtils::TransformToLocalizationFallbackKeys(groups));
}

void RemoteResourcesManager::UpdateRemoteResourcesAsync(CancellationToken cancellationToken) {
    Detach(PlanDownloads(std::move(cancellationToken)));
}

Task<> RemoteResourcesManager::PlanDownloads(CancellationToken cancellationToken) {
    if (!co_await _connectionStatusManager->IsConnectedToInternet()) co_return;
    co_await UpdateCatalogsAsync(cancellationToken);
    const KeyGroups groups = AssetKeyUtils::GetAssetKeysAsync(*_activityCatalogueProvider);
    co_await PrepareDownloadQueueAsync(WithLocalisedKeys(groups), cancellationToken);
}

// A later plan takes the place of this one, whether it is still being made or waits in the queue.
Task<> RemoteResourcesManager::PrepareDownloadQueueAsync(KeyGroups plan,
                                                         CancellationToken cancellationToken) {
    _activeDownloadCts.Cancel();
    _activeDownloadCts = CancellationSource({cancellationToken});
    // A copy of this plan's token: a later plan replaces the member while this coroutine is
    // suspended.
    const CancellationToken active = _activeDownloadCts.Token();
    co_await WaitUntil([this] { return _initialized; }, active);
    _downloadQueueManager->Clear();
    // The delay lets bursts collapse: if a second plan gets here 300 ms later, the first is still
    // within its 500 ms or more and is cancelled before it checks anything.
    co_await DelayMilliseconds(The<Random>().Whole(500, 1000), active);
    const KeyGroups missing = co_await RemoveKeysForDownloadedBundles(plan, active);
    // A plan replaced during the checks stops here; otherwise its groups would join the newer
    // plan's queue.
    active.ThrowIfCancelled();
    if (missing.empty()) co_return;
    _downloadQueueManager->AddKeysToExistingQueue(missing, MergeMode::Intersection);
    _downloadQueueManager->StartProcessing();
}

Task<KeyGroups> RemoteResourcesManager::RemoveKeysForDownloadedBundles(KeyGroups plan,
                                                                       CancellationToken cancellationToken) {
    std::vector<Task<bool>> checks;
    for (const KeyGroup& keys : plan) checks.push_back(IsDownloaded(keys, cancellationToken));
    size_t next = 0;
    const std::vector<bool> areHere = co_await WhenAll(std::move(checks));
    // Results are matched by position: for A, B, C with true, false, true, B remains. The counter
    // is captured by reference, so copies of the predicate share it.
    plan.remove_if([&](const KeyGroup&) { return areHere[next++]; });
    co_return plan;
}

Task<bool> RemoteResourcesManager::IsDownloaded(KeyGroup keys, CancellationToken cancellationToken) {
    try {
        co_return co_await _remoteResourcesDownloader->IsDownloaded(keys, MergeMode::Intersection,
                                                                    cancellationToken);
    } catch (const RemoteResourceException&) {
        // This error counts as not downloaded, so the group stays in the plan and is asked for.
        co_return false;
    }
}

namespace {

// Holds the background downloads back as long as it lives.
class Precedence {
public:
    explicit Precedence(std::shared_ptr<DownloadQueueManager> paused) : queue(std::move(paused)) {
        queue->PauseProcessing();
    }
    // Resuming in the destructor covers each way out of the scope, exceptions included.
    ~Precedence() { queue->ResumeProcessing(); }
    Precedence(const Precedence&) = delete;

private:
    std::shared_ptr<DownloadQueueManager> queue;
};

}  // namespace

Task<> RemoteResourcesManager::DownloadActivityAsync(KeyGroups assetKeys,
                                                     CancellationToken cancellationToken) {
    while (!_initialized) co_await NextFrame(cancellationToken);
    // Checked before the network, so an activity whose content is complete starts offline.
    const KeyGroups missing =
        co_await RemoveKeysForDownloadedBundles(WithLocalisedKeys(assetKeys), cancellationToken);
    if (missing.empty()) co_return;
    if (!co_await _connectionStatusManager->IsConnectedToInternet()) throw OperationCancelled();

    const Precedence precedence(_downloadQueueManager);
    const DownloadTaskFactory factory(_remoteResourcesDownloader, _signatureProvider);
    std::vector<Task<>> downloads;
    // These tasks bypass the queue, so its limit on concurrent downloads does not apply to them.
    for (const KeyGroup& keys : missing)
        downloads.push_back(factory.Create(keys, MergeMode::Intersection)->Run(cancellationToken));
    try {
        co_await WhenAll(std::move(downloads));
    } catch (const SignatureProviderException& error) {
        // A signature failure does not stop the launch; other failures reach the caller.
        Log::Warning(fmt::format("An activity starts with what is here: {}", error.what()));
    }
    co_await NextFrame(cancellationToken);
}

}  // namespace Varrow::Tindle::RemoteAssetDelivery

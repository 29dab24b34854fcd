/*
 * Runs the start in order: notifications on the side, then the remote configuration, then the
 * content, and last the question whether there is a connection. Failures of the services are held
 * back until the content has had its turn.
 */
#include "menu/start/GameBootstrapper.h"

#include "platform/loading/KeyedAssets.h"
#include "platform/tasks/Waits.h"

PLATFORM_REGISTER(Varrow::Tindle::Game::GameBootstrapper)

namespace Varrow::Tindle::Game {

using Olm_Core::RemoteAssetDelivery::SignatureProvider;
using Olm_Core::RemoteAssetDelivery::SignatureProviderException;

Task<bool> GameBootstrapper::Initialize(CancellationToken patience) {
    The<KeyedAssets>().SetUpdateMoment([moment = _quietMoment] { return moment->Wait(); });
    Detach(_notificationsService->Initialize());
    const Task<> services = _remoteConfigManager->Initialize(patience);
    co_await WhenEnded(services);

    const auto urlSigningService = _gamingServicesFactory->GetUrlSigningService();
    // Gets the object's lifetime, not patience: when patience runs out only the wait below ends,
    // while the content goes on being prepared.
    const Task<> content = _resourcesManager->InitializeAsync(
        std::make_shared<SignatureProvider>(urlSigningService, _remoteAssetDeliveryConfig->BucketName()),
        _remoteAssetDeliveryConfig->MaxConcurrentDownloads(), Lifetime());
    co_await WaitUntil([=] { return content.IsDone() || patience.IsCancelled(); });

    // Awaited a second time so that an exception from the services comes out now.
    co_await services;
    // A missing signing service is reported only here, as throwing earlier would have kept the
    // content from starting.
    if (!urlSigningService)
        throw SignatureProviderException(
            "urlSigningService is null, GamingServicesFactory could not be initialized when service is "
            "requested from it.");
    co_return co_await _connectionStatusManager->IsConnectedToInternet();
}

}  // namespace Varrow::Tindle::Game

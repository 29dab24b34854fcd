#include "menu/start/GameBootstrapper.h"

#include "platform/tasks/Waits.h"

PLATFORM_REGISTER(Varrow::Tindle::Game::GameBootstrapper)

namespace Varrow::Tindle::Game {

using Olm_Core::RemoteAssetDelivery::SignatureProvider;
using Olm_Core::RemoteAssetDelivery::SignatureProviderException;

Task<bool> GameBootstrapper::Initialize() {
    const Task<> starting = StartServices();
    co_await WhenEnded(starting);

    const auto urlSigningService = _gamingServicesFactory->GetUrlSigningService();
    co_await _resourcesManager->InitializeAsync(
        std::make_shared<SignatureProvider>(urlSigningService, _remoteAssetDeliveryConfig->BucketName()),
        _remoteAssetDeliveryConfig->MaxConcurrentDownloads(), Lifetime());

    co_await starting;
    if (!urlSigningService)
        throw SignatureProviderException(
            "urlSigningService is null, GamingServicesFactory could not be initialized when service is "
            "requested from it.");
    co_return co_await UpdateRemoteResources();
}

Task<> GameBootstrapper::StartServices() {
    co_await _notificationsService->Initialize();
    co_await _remoteConfigManager->Initialize();
}

Task<bool> GameBootstrapper::UpdateRemoteResources() {
    try {
        if (!co_await _connectionStatusManager->IsConnectedToInternet()) co_return false;
        _resourcesManager->UpdateRemoteResourcesAsync();
    } catch (...) {
        Log::CurrentException("The content is not updated");
    }
    co_return true;
}

}  // namespace Varrow::Tindle::Game

#pragma once

#include "app/content/IRemoteResourcesManager.h"
#include "app/content/RemoteAssetDeliveryConfig.h"
#include "app/flows/MainFlow.h"
#include "backend/auth/IGamingServicesFactory.h"
#include "menu/notifications/NotificationsService.h"
#include "menu/start/RemoteConfigManager.h"

namespace Varrow::Tindle::Game {

// Starts what the app's services need. Whatever fails or takes long, the others start, and the content is
// made ready: without it no activity would begin.
class GameBootstrapper : public Behaviour, public Environment::IGameBootstrapper {
public:
    Task<bool> Initialize(CancellationToken patience) override;

private:
    Ref<RemoteConfigManager> _remoteConfigManager;
    std::shared_ptr<RemoteAssetDelivery::RemoteAssetDeliveryConfig> _remoteAssetDeliveryConfig;
    Service<Fenn::Networking::IConnectionStatusManager> _connectionStatusManager;
    Service<RemoteAssetDelivery::IRemoteResourcesManager> _resourcesManager;
    Service<Fenn::GamingService::IGamingServicesFactory> _gamingServicesFactory;
    Service<Notifications::NotificationsService> _notificationsService;
    Service<Services::QuietMoment> _quietMoment;

    BOOST_DESCRIBE_CLASS(GameBootstrapper, (Behaviour), (), (),
                         (_remoteConfigManager, _remoteAssetDeliveryConfig, _connectionStatusManager,
                          _resourcesManager, _gamingServicesFactory, _notificationsService, _quietMoment))
};

}  // namespace Varrow::Tindle::Game

#pragma once

#include "app/analytics/Events.h"
#include "app/flows/Flow.h"
#include "app/loading/LoadingService.h"
#include "app/splash/SplashScreenWindow.h"
#include "backend/configs/ConfigLoaders.h"
#include "backend/configs/RemoteConfig.h"
#include "presentation/windows/WindowManager.h"

namespace Varrow::Tindle::Environment {

// What the app starts once it has its configuration.
class IGameBootstrapper {
public:
    virtual ~IGameBootstrapper() = default;

    // Waits for servers no longer than the token lets it; what comes later counts then. False: offline.
    virtual Task<bool> Initialize(CancellationToken patience) = 0;
};

// The start: the opening film runs while the app gets ready and asks its servers, and with it their time
// ends. Whatever fails, the menu follows.
class MainFlow : public Olm_Core::Flows::Flow<Olm_Core::Flows::VoidFlowData> {
public:
    using Flow::Flow;

protected:
    Task<> Process(Olm_Core::Flows::VoidFlowData data, CancellationToken ct) override;

private:
    using Window = Windows::SplashScreenWindow;
    using RemoteConfig = Configs::Data::RemoteConfig;

    Task<> Splash(CancellationToken ct);
    Task<> Configure();
    Task<> Initialize(CancellationToken patience);
    void TellSessionStart();

    Service<Olm_Core::UI::WindowManager> _windowManager;
    Service<IGameBootstrapper> _gameBootstrapper;
    Service<Loading::LoadingService> _loadingService;
    Service<Olm_Core::EnvCore::Configs::RemoteConfigLoader<RemoteConfig>> _remoteConfigLoader;
    Service<Olm_Core::EnvCore::Configs::EmbeddedConfigLoader<RemoteConfig>> _embeddedConfigLoader;
    Service<Sessioning::Events::SessionStartEvent> _sessionStartEvent;
    Ref<Window> _splash;

    BOOST_DESCRIBE_CLASS(MainFlow, (), (), (),
                         (_windowManager, _gameBootstrapper, _loadingService, _remoteConfigLoader,
                          _embeddedConfigLoader, _sessionStartEvent))
};

}  // namespace Varrow::Tindle::Environment

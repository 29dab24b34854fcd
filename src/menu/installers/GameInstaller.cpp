/*
 * Binds the settings, the signal bus, scene loading, version helpers and the round counter for the
 * whole app. Settings and build data are bound as copies of their assets, and the bus is bound
 * with its signals already declared.
 */
#include "menu/installers/GameInstaller.h"

#include "app/rating/RateAppService.h"
#include "core/app/DataAssetExtensions.h"
#include "menu/analytics/DeprecatedActivityEventsLogger.h"
#include "menu/loading/SceneLoader.h"
#include "menu/main_menu/ThemeNameStorageService.h"
#include "menu/main_menu/ThemeSelectedSignal.h"
#include "menu/start/FramerateManager.h"

PLATFORM_REGISTER(Varrow::Tindle::Installers::GameInstaller)

namespace Varrow::Tindle::Installers {

using namespace Fenn::AppVersionHelper;
using Fenn::Foundation::DataAssetExtensions::Clone;

static std::shared_ptr<SignalBus> MakeSignalBus() {
    const auto bus = std::make_shared<SignalBus>();
    // Signals are declared before the bus is handed out, so whoever receives it finds both. A new
    // signal of this bus needs its own line here.
    bus->Declare<MainMenu::Theme::ThemeSelectedSignal>();
    bus->Declare<Fenn::Foundation::Signals::ActivityRoundCompletedSignal>();
    return bus;
}

// The running app changes its settings, and never the asset.
static std::shared_ptr<Settings::ProjectSettings> CopyOf(
    const std::shared_ptr<Settings::ProjectSettings>& asset) {
    auto settings = Clone(asset);
    // The deployment settings are merged into the clone, so the order matters: merging first would
    // write into the asset.
    settings->CompleteWith(The<Configs::DeploymentSettings>());
    return settings;
}

void GameInstaller::InstallBindings(Container& container) {
    // AssetDownloadAuthorizer reads its access token from this copy.
    container.Bind<Settings::ProjectSettings>().Instance(CopyOf(prodSettings));
    container.BindInterfacesAndSelf<Game::FramerateManager>();
    container.Bind<Fenn::SceneManagement::SceneGroupManager>();
    container.BindInterfacesAndSelf<SceneManagement::SceneLoaderFactory>();
    // The build data may be missing; an empty object takes its place, so that those who ask still
    // get one.
    container.Bind<BuildCommitHashData>().Instance(
        _buildCommitHashData ? Clone(_buildCommitHashData) : std::make_shared<BuildCommitHashData>());
    container.Bind<Services::ThemeNameStorageService>();
    container.Bind<SignalBus>().Instance(MakeSignalBus());
    // One binding serves the logger and the counter interface. It is eager, so the logger does not
    // wait for somebody to ask for the counter.
    container
        .Bind<Activities::Events::DeprecatedActivityEventsLogger,
              LegacySupport::Activities::IDeprecatedActivityRoundCounter>()
        .Eager();
    container.BindInterfacesAndSelf<Services::RateAppService>();
    container.BindInterfaces<Fenn::RateManager::AndroidRateManager>();
    container.BindInterfacesAndSelf<AndroidAppVersionHelper>();
    container.Bind<BuildCommitHashHelper, IBuildHashCommitConfigurable>();
}

}  // namespace Varrow::Tindle::Installers

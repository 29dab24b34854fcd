/*
 * Binds the backend's services: storage, analytics, gaming services, progress, connection and
 * authorization. Most are offered under their interfaces, so that users such as
 * DeprecatedActivityEventsLogger depend on the interface and not on the class.
 */
#include "menu/installers/BackendInstaller.h"

#include "app/popups/InternetConnectionCheckService.h"
#include "backend/analytics/AnalyticServiceFactory.h"
#include "backend/http/ConnectionStatusManager.h"
#include "backend/hub/Bootstrapper.h"
#include "menu/services/AuthorizationStatusProvider.h"

PLATFORM_REGISTER(Varrow::Tindle::Installers::BackendInstaller)

namespace Varrow::Tindle::Installers {

void BackendInstaller::InstallBindings(Container& container) {
    using namespace Fenn;
    using namespace Fenn::Foundation::Storage;
    container.Bind<Foundation::SharedGUIDManager, Foundation::ISharedGUIDManager>();
    container.Bind<EnvironmentPrefixProvider, IEnvironmentPrefixProvider>();
    container.Bind<StorageManager, IStorageManager>();
    container.BindInterfaces<AnalyticServiceFactory>();
    // Bound under its class as well as its interfaces, so both kinds of request can be met.
    container.BindInterfacesAndSelf<GamingService::GamingServicesFactory>();
    // DeprecatedActivityEventsLogger takes this tracker and the gaming services factory above as
    // services.
    container.Bind<GameData::ActivityProgressTracker, GameData::IActivityProgressTracker>();
    container.BindInterfaces<Networking::ConnectionStatusManager>();
    container.BindInterfacesAndSelf<Services::InternetConnectionStatusProvider>();
    container.BindInterfacesAndSelf<Services::AuthorizationStatusProvider>();
    container.Bind<BackendHub::Bootstrapper, BackendHub::IBootstrapper>();
}

}  // namespace Varrow::Tindle::Installers

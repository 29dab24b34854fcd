#pragma once

#include "app/popups/VersionValidationService.h"
#include "app/services/QuietMoment.h"
#include "backend/http/IConnectionStatusManager.h"
#include "backend/hub/Bootstrapper.h"
#include "menu/settings/ProjectSettings.h"

namespace Varrow::Tindle::Game {

// Gets the settings from the backend, finds out whether there is a network, and starts the older services:
// with the settings of the last time where the backend takes longer than it may.
class RemoteConfigManager : public Behaviour {
public:
    Task<> Initialize(CancellationToken patience);
    bool ValidateMinimumSupportedVersion();

    // Asks the server that takes the events. Any answer will do; without a server nothing is missed.
    Task<Fenn::Networking::InternetConnectionStatus> CheckOnlineStatus();

private:
    Task<> LoadRemoteConfig(CancellationToken patience);  // never fails
    Task<> UpdateSettings(CancellationToken patience);
    Task<> WatchNetwork();

    Service<Settings::ProjectSettings> projectSettings;
    Service<Fenn::Foundation::Storage::IStorageManager> storageManager;
    Service<Fenn::BackendHub::IBootstrapper> bootstrapper;
    Service<Fenn::Networking::IConnectionStatusManager> connectionStatusManager;
    Service<Services::VersionValidationService> versionValidationService;
    Service<Services::QuietMoment> quietMoment;

    BOOST_DESCRIBE_CLASS(RemoteConfigManager, (Behaviour), (), (),
                         (projectSettings, storageManager, bootstrapper, connectionStatusManager,
                          versionValidationService, quietMoment))
};

}  // namespace Varrow::Tindle::Game

#pragma once

#include "backend/http/IConnectionStatusManager.h"
#include "platform/containers/Container.h"
#include "platform/values/Timer.h"

namespace Fenn::Networking {

// Probes now and then, more often while there is no connection, and never twice at once.
class ConnectionStatusManager : public IConnectionStatusManager,
                                public platform::Disposable,
                                public platform::Living {
public:
    ConnectionStatusManager();

    platform::ObservableValue<InternetConnectionStatus>& Status() override { return status; }
    void InternalInitialize(InternetConnectionStatus initialStatus, ConnectionProbe probe,
                            const NetworkSettings& settings) override;
    platform::Task<bool> IsConnectedToInternet() override;

    void RestartMonitoringIfNeeded() { StartMonitoring(); }

    // Ends monitoring for good; also when the app quits.
    void Dispose() override;

private:
    void StartMonitoring();
    float GetCurrentCheckInterval() const;
    platform::Task<> CheckConnectionStatus();
    void UpdateConnectionStatus(InternetConnectionStatus found);

    ConnectionProbe onlineStatusChecker;
    platform::ObservableValue<InternetConnectionStatus> status;
    float onlineCheckInterval = NetworkSettings::defaultOnlineCheck;
    float offlineCheckInterval = NetworkSettings::defaultOfflineCheck;
    platform::Timer timer;
    int monitoring = 0;  // counts starts and ends: an answer from before the last one is too old
    bool isCheckingStatus = false;
};

}  // namespace Fenn::Networking

#pragma once

#include "backend/http/IConnectionStatusManager.h"
#include "platform/services/Container.h"
#include "platform/values/Timer.h"

namespace Fenn::Networking {

// Probes now and then, more often while there is no connection, and never twice at once.
class ConnectionStatusManager : public IConnectionStatusManager, public Disposable, public Living {
public:
    ConnectionStatusManager();

    ObservableValue<InternetConnectionStatus>& Status() override { return status; }
    void InternalInitialize(InternetConnectionStatus initialStatus, ConnectionProbe probe,
                            const NetworkSettings& settings) override;
    Task<bool> IsConnectedToInternet() override;

    void RestartMonitoringIfNeeded() { StartMonitoring(); }

    // Ends monitoring for good; also when the app quits.
    void Dispose() override;

private:
    void StartMonitoring();
    float GetCurrentCheckInterval() const;
    Task<> CheckConnectionStatus();
    void UpdateConnectionStatus(InternetConnectionStatus found);

    ConnectionProbe onlineStatusChecker;
    ObservableValue<InternetConnectionStatus> status;
    float onlineCheckInterval = NetworkSettings::defaultOnlineCheck;
    float offlineCheckInterval = NetworkSettings::defaultOfflineCheck;
    Timer timer;
    int monitoring = 0;  // counts starts and ends: an answer from before the last one is too old
    bool isCheckingStatus = false;
};

}  // namespace Fenn::Networking

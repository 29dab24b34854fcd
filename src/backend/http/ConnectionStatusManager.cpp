/*
 * Keeps the connection status current by running a probe on a timer. Each tick starts a check
 * unless one is still running, and a changed result is stored and restarts the timer with the
 * interval for the new status. InternalInitialize has to supply the probe before the timer may
 * run.
 */
#include "backend/http/ConnectionStatusManager.h"

#include "platform/base/Log.h"
#include "platform/runtime/Runtime.h"

namespace Fenn::Networking {

ConnectionStatusManager::ConnectionStatusManager() {
    timer.Ticked().Add(this, [this] {
        if (!isCheckingStatus) Detach(CheckConnectionStatus());
    });
    The<Notices>().Quitting().Add(this, &ConnectionStatusManager::Dispose);
}

void ConnectionStatusManager::InternalInitialize(InternetConnectionStatus initialStatus,
                                                 ConnectionProbe probe, const NetworkSettings& settings) {
    // Zero, a negative number or NaN gives the usual value, so the timer gets a positive interval.
    const auto orDefault = [](float given, float usual) { return given > 0 ? given : usual; };
    onlineStatusChecker = std::move(probe);
    onlineCheckInterval = orDefault(settings.OnlineCheckInterval, NetworkSettings::defaultOnlineCheck);
    offlineCheckInterval = orDefault(settings.OfflineCheckInterval, NetworkSettings::defaultOfflineCheck);
    // Must precede StartMonitoring, which picks the interval by the status.
    status.Set(initialStatus);
    StartMonitoring();
}

Task<bool> ConnectionStatusManager::IsConnectedToInternet() {
    return Completed(status.Get() == InternetConnectionStatus::Online);
}

void ConnectionStatusManager::Dispose() {
    // Makes the answer of a probe still under way too old, so it cannot set the status after
    // Complete.
    ++monitoring;
    timer.Stop();
    status.Complete();
}

void ConnectionStatusManager::StartMonitoring() {
    ++monitoring;
    timer.Start(GetCurrentCheckInterval());
}

float ConnectionStatusManager::GetCurrentCheckInterval() const {
    // Unknown counts as not online and gets the shorter default of 5 seconds.
    return status.Get() == InternetConnectionStatus::Online ? onlineCheckInterval : offlineCheckInterval;
}

Task<> ConnectionStatusManager::CheckConnectionStatus() {
    // If a check begins in period 1 and monitoring restarts meanwhile, the count is 2 and the
    // answer is dropped.
    const int begunIn = monitoring;
    isCheckingStatus = true;
    try {
        const InternetConnectionStatus found = co_await onlineStatusChecker();
        isCheckingStatus = false;
        if (begunIn == monitoring) UpdateConnectionStatus(found);
    } catch (const std::exception& error) {
        // Without this reset a single failed probe would block all later checks. The status stays
        // as it was.
        isCheckingStatus = false;
        Log::Error(std::string("Error checking connection status: ") + error.what());
    }
}

void ConnectionStatusManager::UpdateConnectionStatus(InternetConnectionStatus found) {
    // An unchanged status leaves the timer running undisturbed.
    if (found == status.Get()) return;
    status.Set(found);
    StartMonitoring();
}

}  // namespace Fenn::Networking

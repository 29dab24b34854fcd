/*
 * Leaves a note of the current action in local storage and removes it on pause and on quit. A note
 * found at the next start means that the last run ended without either, and is reported as a
 * session_error.
 */
#include "app/analytics/SessionCrashDetector.h"

PLATFORM_REGISTER(Varrow::Tindle::Analytics::SessionCrashDetector)

namespace Varrow::Tindle::Analytics {

void SessionCrashDetector::Init(Service<Olm_Core::EnvCore::Analytics::IAnalyticsService> analyticService,
                                Service<Olm_Core::LocalStorage::ILocalStorageService> storageManager) {
    _analyticService = analyticService;
    _storageManager = storageManager;
    try {
        // A failure in storage or analytics is logged here, so it does not stop the injection.
        CheckForUnfinishedTrackedAction();
    } catch (...) {
        Log::CurrentException(NameOf(this));
    }
}

void SessionCrashDetector::CheckForUnfinishedTrackedAction() {
    const auto action = _storageManager->Load<std::string>(TRACKED_ACTION_KEY);
    if (action.empty()) return;
    _analyticService->FireEvent({{"event_type", std::string("session_error")},
                                 {"action", action},
                                 {"device_model", The<Facts>().deviceModel}});
    // Comes after the event, so if firing throws, the note stays in storage.
    ClearTrackedAction();
}

void SessionCrashDetector::SaveTrackedAction(const std::string& action) {
    _cachedTrackedAction = action;
    _storageManager->Save(TRACKED_ACTION_KEY, action);
}

void SessionCrashDetector::ClearTrackedAction() { _storageManager->Delete(TRACKED_ACTION_KEY); }

void SessionCrashDetector::OnPause(bool paused) {
    // Pausing deletes only the stored note; the cached copy lets the return to the front write it
    // again.
    if (paused)
        ClearTrackedAction();
    else if (!_cachedTrackedAction.empty())
        SaveTrackedAction(std::string(_cachedTrackedAction));
}

}  // namespace Varrow::Tindle::Analytics

#pragma once

#include "app/analytics/AnalyticsService.h"
#include "core/storage/ILocalStorageService.h"

namespace Varrow::Tindle::Analytics {

// Keeps what the app is doing on disk while it is in front. What a start still finds there was cut short.
class SessionCrashDetector : public Behaviour {
public:
    // At its injection: reports what is left of the last run.
    void Init(Service<Olm_Core::EnvCore::Analytics::IAnalyticsService> analyticService,
              Service<Olm_Core::LocalStorage::ILocalStorageService> storageManager);

    void SaveTrackedAction(const std::string& action);
    void ClearTrackedAction();

    void OnPause(bool paused) override;
    void OnQuit() override { ClearTrackedAction(); }

private:
    void CheckForUnfinishedTrackedAction();

    static constexpr const char* TRACKED_ACTION_KEY = "TrackedActionKey";

    Ref<Olm_Core::EnvCore::Analytics::IAnalyticsService> _analyticService;
    Ref<Olm_Core::LocalStorage::ILocalStorageService> _storageManager;
    std::string _cachedTrackedAction;

    BOOST_DESCRIBE_CLASS(SessionCrashDetector, (Behaviour), (Init), (), ())
};

}  // namespace Varrow::Tindle::Analytics

/*
 * Listens for finished activities and asks for a rating after the first that did not end in an
 * exception. The constructor restores the stored flag before it subscribes, so no completion is
 * judged by the default value. Once the flag is set, later completions only write a log line.
 * Dispose cancels the token given to the rating service and stops listening.
 */
#include "app/rating/FirstActivityRateAppTracker.h"

#include "app/catalogue/StoredRecord.h"
#include "platform/description/Register.h"

PLATFORM_REGISTER(Varrow::Tindle::Activities::FirstActivityRateAppData)

namespace Varrow::Tindle::Activities {

using Olm_Core::EnvCore::Activities::ActivityFinishReason;

// Changing this key would make the app forget the stored flag and ask again.
constexpr const char* FIRST_ACTIVITY_RATE_APP_DATA_KEY = "FirstActivityRateAppData";

FirstActivityRateAppTracker::FirstActivityRateAppTracker(
    Ref<IActivityManager> activityManager, Ref<Services::IRateAppService> rateAppService,
    Ref<Olm_Core::LocalStorage::ILocalStorageService> localStorageService)
    : _activityManager(std::move(activityManager)),
      _rateAppService(std::move(rateAppService)),
      _localStorageService(std::move(localStorageService)) {
    const auto stored =
        FindStored<FirstActivityRateAppData>(*_localStorageService, FIRST_ACTIVITY_RATE_APP_DATA_KEY);
    if (stored) {
        _data = *stored;
        Log::Info(fmt::format(
            "[FirstActivityRateAppTracker] Loaded existing FirstActivityRateAppData. First activity "
            "completed: {}",
            _data.IsFirstActivityCompleted));
    } else {
        // Nothing is saved here; the flag stays false in memory until an activity counts.
        Log::Info("[FirstActivityRateAppTracker] Created default FirstActivityRateAppData");
    }
    _listening =
        _activityManager->OnActivityComplete().Add(this, &FirstActivityRateAppTracker::OnActivityCompleted);
}

void FirstActivityRateAppTracker::OnActivityCompleted(const IActivityInfo& activity,
                                                      const ActivityResult& result) {
    if (_data.IsFirstActivityCompleted)
        return Log::Info(
            "[FirstActivityRateAppTracker] First activity already completed. Not showing rate app.");
    // Only Exception is turned away, and the flag stays unset, so the next activity gets its
    // chance. Every other reason counts.
    if (result.finishReason == ActivityFinishReason::Exception)
        return Log::Info(
            fmt::format("[FirstActivityRateAppTracker] Activity {} completed with reason: Exception. Not "
                        "showing rate app.",
                        activity.Identificator()));

    // Stored first, so that nobody is asked twice.
    _data.IsFirstActivityCompleted = true;
    _localStorageService->Save(FIRST_ACTIVITY_RATE_APP_DATA_KEY, _data);
    Log::Info("[FirstActivityRateAppTracker] Saved data. First activity completed: true");
    Log::Info("[FirstActivityRateAppTracker] First activity completed. Showing rate app.");
    // The flag is already set by now, so a prompt that fails or is cancelled is not tried again.
    _rateAppService->ShowRate(_ct.Token());
}

void FirstActivityRateAppTracker::Dispose() {
    _ct.Cancel();
    _listening.End();
}

}  // namespace Varrow::Tindle::Activities

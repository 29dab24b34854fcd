/*
 * Declares the stored flag and the tracker that acts on it, together with the subscription and
 * cancellation source that Dispose ends.
 */
#pragma once

#include "app/activities/ActivityManager.h"
#include "app/rating/RateAppService.h"
#include "core/storage/ILocalStorageService.h"

namespace Varrow::Tindle::Activities {

struct FirstActivityRateAppData {
    bool IsFirstActivityCompleted = false;

    // Makes the field visible to code that walks the description; a new field has to be listed
    // here as well.
    BOOST_DESCRIBE_CLASS(FirstActivityRateAppData, (), (IsFirstActivityCompleted), (), ())
};

// Asks for a rating once, after the first activity that has gone well.
class FirstActivityRateAppTracker : public Living, public Disposable {
public:
    using IActivityManager = Olm_Core::EnvCore::Activities::IActivityManager;
    using IActivityInfo = Olm_Core::EnvCore::Activities::IActivityInfo;
    using ActivityResult = Olm_Core::EnvCore::Activities::ActivityResult;

    FirstActivityRateAppTracker(Ref<IActivityManager> activityManager,
                                Ref<Services::IRateAppService> rateAppService,
                                Ref<Olm_Core::LocalStorage::ILocalStorageService> localStorageService);

    void OnActivityCompleted(const IActivityInfo& activity, const ActivityResult& result);
    void Dispose() override;

private:
    Ref<IActivityManager> _activityManager;
    Ref<Services::IRateAppService> _rateAppService;
    Ref<Olm_Core::LocalStorage::ILocalStorageService> _localStorageService;
    // The default until a stored record replaces it or the first activity that counts sets the
    // flag.
    FirstActivityRateAppData _data;
    // Its token goes along with the rating request, so Dispose can cancel one under way.
    CancellationSource _ct;
    Subscription _listening;
};

}  // namespace Varrow::Tindle::Activities

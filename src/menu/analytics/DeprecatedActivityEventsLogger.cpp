#include "menu/analytics/DeprecatedActivityEventsLogger.h"

#include "platform/description/Records.h"

PLATFORM_REGISTER(Varrow::Tindle::Activities::Events::DeprecatedActivityEventsLogger)

namespace Varrow::Tindle::Activities::Events {

using Fenn::Foundation::Signals::ActivityRoundCompletedSignal;
using Olm_Core::EnvCore::Activities::ActivityLoadMetaData;
using Olm_Core::EnvCore::Activities::ActivityResult;
using Olm_Core::EnvCore::Activities::IActivityInfo;
using Olm_Core::EnvCore::Activities::IActivityManager;

DeprecatedActivityEventsLogger::DeprecatedActivityEventsLogger(Ref<SignalBus> signalBus,
                                                               Ref<IActivityManager> activityManager) {
    signalBus->Fired<ActivityRoundCompletedSignal>().Add(
        this, [this](const ActivityRoundCompletedSignal&) { Increment(); });
    activityManager->OnActivityStart().Add(
        this, [this](const IActivityInfo&, const ActivityLoadMetaData&) { _rounds = 0; });
    activityManager->OnActivityComplete().Add(
        this, [this](const IActivityInfo& activity, const ActivityResult&) {
            const auto tagged = [&](const char* tag) {
                return _activityCatalogueProvider->GetActivityCatalogueByTag(activity.Identificator(), tag);
            };
            Detach(TrackProgress(tagged(CatalogueTags::Theme), tagged(CatalogueTags::Mechanics)));
        });
}

Task<> DeprecatedActivityEventsLogger::TrackProgress(std::string themeName, std::string activityType) {
    co_await activityProgressTracker->TrackActivityComplete(themeName, activityType, 0);
    const auto userData = activityProgressTracker->GetUserData();
    const auto gameSaves = co_await gamingServicesFactory->GetGameSavesService();
    gameSaves->CacheSaveData(userData->UserId, *userData);

    // While somebody else signs in, the record is still that of the former player.
    const auto session = gamingServicesFactory->GetGameSessionManager();
    if (session->SessionId() > 0 && session->UserId() == userData->UserId)
        Detach(gameSaves->CreateGameSave(session->SessionId(), {ParseJson(WriteJsonOf(*userData))}));
}

}  // namespace Varrow::Tindle::Activities::Events

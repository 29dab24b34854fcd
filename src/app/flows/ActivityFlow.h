/*
 * Declares the flow that launches and plays one activity, with the data it starts from. MenuFlow
 * wraps the picked info in ActivityFlowData and switches here; Process then hands that info to
 * Launch and to Play in turn.
 */
#pragma once

#include "app/activities/ActivityManager.h"
#include "app/analytics/Events.h"
#include "app/analytics/SessionCrashDetector.h"
#include "app/content/IRemoteResourcesManager.h"
#include "app/flows/Flow.h"
#include "app/loading/LoadingService.h"
#include "presentation/audio/AudioService.h"

namespace Varrow::Tindle::Environment {

class ActivityFlowData : public Olm_Core::Flows::FlowData {
public:
    explicit ActivityFlowData(Olm_Core::EnvCore::Activities::ActivityInfo activityInfo)
        : activityInfo(std::move(activityInfo)) {}

    Olm_Core::EnvCore::Activities::ActivityInfo activityInfo;
};

// One activity, from the tap in the menu until the menu is back.
class ActivityFlow : public Olm_Core::Flows::Flow<ActivityFlowData> {
public:
    using Flow::Flow;

protected:
    Task<> Process(ActivityFlowData data, CancellationToken ct) override;

private:
    // Needs the source and not just a token, because the time limit inside has to cancel it.
    Task<> Launch(Olm_Core::EnvCore::Activities::ActivityInfo info, CancellationSource launch);
    Task<> Play(Olm_Core::EnvCore::Activities::ActivityInfo info, CancellationToken ct);
    void TellLoadComplete(const std::string& id);

    Service<Loading::LoadingService> _loadingService;
    Service<Olm_Core::EnvCore::Activities::IActivityManager> _activityManager;
    Service<Analytics::SessionCrashDetector> _crashDetector;
    Service<RemoteAssetDelivery::IRemoteResourcesManager> _resourcesManager;
    // This event and the audio service may be absent, so they are tested before use; the other
    // services are used untested.
    OptionalService<Sessioning::Events::LoadCompleteAnalyticEvent> _loadCompleteAnalyticEvent;
    OptionalService<Olm_Core::Audio::AudioService> _audioService;

    // Has to keep step with the service fields above: one that is not listed stays invisible to
    // whatever walks the class by its description.
    BOOST_DESCRIBE_CLASS(ActivityFlow, (), (), (),
                         (_loadingService, _activityManager, _crashDetector, _resourcesManager,
                          _loadCompleteAnalyticEvent, _audioService))
};

}  // namespace Varrow::Tindle::Environment

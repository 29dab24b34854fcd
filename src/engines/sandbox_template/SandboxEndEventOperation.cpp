#include "app/activities/ActivityManager.h"
#include "app/analytics/Events.h"
#include "app/catalogue/ActivityCatalogueProvider.h"
#include "engines/sandbox_template/StickersPool.h"

namespace Varrow::Tindle::SandboxTemplate {

using Olm_Core::Templates::Base::Operations::Operation;
using Olm_Core::Templates::Sandbox::StickersPool;

// Tells the analytics what has been played with.
class SandboxEndEventOperation : public Operation {
    void Do() override {
        if (const auto activity = _activityManager->CurrentActivityData())
            return Fire(_activityCatalogueProvider->GetActivityCatalogueByTag(
                activity->Identificator(), Activities::CatalogueTags::Theme));
        if (_identificator.empty()) return;
        Fire(_identificator);
        Log::Error(
            "Failed to send the SandboxEvent, current activity is not running. Send event by identificator " +
            _identificator);
    }

    void Fire(const std::string& theme) {
        _sandboxEndEvent->Fire(theme, _stickersPool->StickersPlaced(), _stickersPool->TotalStickersCount());
    }

    std::string _identificator;  // the theme to tell when no activity is running
    Service<Activities::ActivityCatalogueProvider> _activityCatalogueProvider;
    Service<Olm_Core::EnvCore::Activities::IActivityManager> _activityManager;
    Service<Activities::Events::SandboxEndEvent> _sandboxEndEvent;
    Ref<StickersPool> _stickersPool;

    BOOST_DESCRIBE_CLASS(SandboxEndEventOperation, (Operation), (), (),
                         (_identificator, _activityCatalogueProvider, _activityManager, _sandboxEndEvent,
                          _stickersPool))
};

PLATFORM_REGISTER(SandboxEndEventOperation)

}  // namespace Varrow::Tindle::SandboxTemplate

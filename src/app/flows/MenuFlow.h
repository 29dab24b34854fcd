#pragma once

#include "app/analytics/Events.h"
#include "app/analytics/ScreenViewCounterService.h"
#include "app/analytics/SessionCrashDetector.h"
#include "app/flows/ActivityMenuWindow.h"
#include "app/flows/Flow.h"
#include "app/loading/LoadingService.h"
#include "app/services/QuietMoment.h"
#include "assets/scenes/AssetSceneManager.h"

namespace Varrow::Tindle::Environment {

// What the menu's scene switches on for it.
class MenuStage : public Olm_Core::SceneManagement::Stage {
    BOOST_DESCRIBE_CLASS(MenuStage, (Stage), (), (), ())
};

// Opens the menu and leaves it to the child. The flow is off the stack then, and lives on as long as the menu
// may tell it what was picked.
class MenuFlow : public Olm_Core::Flows::Flow<Olm_Core::Flows::VoidFlowData> {
public:
    using Flow::Flow;

protected:
    Task<> Process(Olm_Core::Flows::VoidFlowData data, CancellationToken ct) override;

private:
    void OnActivitySelected(Windows::ActivityMenuWindow::ActivityInfo activityInfo);
    Task<> Open(CancellationToken ct);
    Task<> OpenStage(CancellationToken ct);

    Service<Olm_Core::SceneManagement::ISceneManager> _sceneManager;
    Service<Analytics::SessionCrashDetector> _crashDetector;
    Service<Loading::LoadingService> _loadingService;
    Service<Services::QuietMoment> _quietMoment;
    Service<Olm_Core::UI::WindowManager> _windowManager;
    Service<ScreenViewCounterService> _screenViewCounterService;
    OptionalService<Sessioning::Events::LoadCompleteAnalyticEvent> _loadCompleteAnalyticEvent;

    Ref<Windows::ActivityMenuWindow> _mainMenuWindow;
    Ref<Olm_Core::SceneManagement::ISceneController> _sc;

    BOOST_DESCRIBE_CLASS(MenuFlow, (), (), (),
                         (_sceneManager, _crashDetector, _loadingService, _quietMoment, _windowManager,
                          _screenViewCounterService, _loadCompleteAnalyticEvent))
};

}  // namespace Varrow::Tindle::Environment

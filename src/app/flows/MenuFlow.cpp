/*
 * Opens the main menu behind the loading screen and switches to ActivityFlow once the window
 * reports a pick. The scene comes first, then the window and its pictures, and the loading screen
 * goes last. Scene and window stay in fields, since OnActivitySelected closes them later.
 */
#include "app/flows/MenuFlow.h"

#include "app/flows/ActivityFlow.h"

PLATFORM_REGISTER(Varrow::Tindle::Environment::MenuStage)
PLATFORM_REGISTER(Varrow::Tindle::Environment::MenuFlow)
PLATFORM_REGISTER(Varrow::Tindle::Windows::ActivityMenuWindow)

namespace Varrow::Tindle::Environment {

using Windows::ActivityMenuWindow;

// Without the menu the loading screen would stay.
Task<> MenuFlow::Process(Olm_Core::Flows::VoidFlowData, CancellationToken ct) {
    try {
        co_await Open(ct);
    } catch (...) {
        // A cancelled flow leaves without ending the app. Any other failure quits it, and the
        // rethrow lets the master log the cause.
        ct.ThrowIfCancelled();
        The<Notices>().Quit(EXIT_FAILURE);
        throw;
    }
}

Task<> MenuFlow::Open(CancellationToken ct) {
    _crashDetector->SaveTrackedAction("menu");
    co_await _loadingService->ShowLoadingScreen(ct);
    _quietMoment->Pass();
    co_await OpenStage(ct);

    Log::Info("[MenuFlow] open MainMenu");
    _mainMenuWindow =
        co_await _windowManager->OpenAsync<ActivityMenuWindow>({.keyOverride = "MainMenuWindow"}, ct);
    // Must follow OpenAsync, as opening the window clears its listeners.
    _mainMenuWindow->OnActivitySelected().Add(std::static_pointer_cast<MenuFlow>(shared_from_this()),
                                              &MenuFlow::OnActivitySelected);
    co_await _mainMenuWindow->Completion(ct);
    const Task<> showing = _mainMenuWindow->Show(ct);  // the way in which it appears is worth seeing
    co_await _loadingService->HideLoadingScreen(ct);
    co_await showing;

    if (_loadCompleteAnalyticEvent)
        _loadCompleteAnalyticEvent->Fire(_loadingService->GetLastLoadingTimeSeconds(), "menu", "");
    _screenViewCounterService->ScreenVisited("menu", "flow");
}

// The menu does without its scene where that cannot be opened.
Task<> MenuFlow::OpenStage(CancellationToken ct) {
    _sc = co_await _sceneManager->OpenScene("MainMenu", ct);
    if (_sc) _sc->BootStage<MenuStage>();
}

void MenuFlow::OnActivitySelected(ActivityMenuWindow::ActivityInfo activityInfo) {
    if (_sc) _sc->ShutAll();
    if (_mainMenuWindow) Detach(_mainMenuWindow->Close());
    // After Process has returned, the flow is off the stack: PlaceOf gives -1 and the whole stack
    // is replaced. A pick during the window's showing finds it still there, and the switch cancels
    // the rest of Open.
    FinishAndSwitchTo<ActivityFlow>(ActivityFlowData(std::move(activityInfo)));
}

}  // namespace Varrow::Tindle::Environment

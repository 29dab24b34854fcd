#pragma once

#include "app/loading/LoadingTimeTracker.h"
#include "presentation/windows/WindowManager.h"

namespace Varrow::Tindle::Loading {

// Covers everything while the app changes scenes and downloads. How it looks is its template's affair.
class LoadingWindow : public Olm_Core::UI::Window {
    BOOST_DESCRIBE_CLASS(LoadingWindow, (Window), (), (), ())
};

// Shows and hides the one loading window. Requests are served one after the other, whoever makes them, and
// one hide is enough for any number of shows.
class LoadingService : public Living {
public:
    explicit LoadingService(Ref<Olm_Core::UI::WindowManager> windowManager);
    ~LoadingService() override;

    // The loading time runs on this token, too, until the screen is hidden. A show that is cancelled leaves
    // the window to the next hide.
    Task<> ShowLoadingScreen(CancellationToken token = {});
    Task<> HideLoadingScreen(CancellationToken token = {});

    // How long the screen has been up, or was the last time.
    float GetLastLoadingTimeSeconds() const { return _loadingTimeTracker->LoadingTimerSeconds; }

private:
    Task<> InTurn(Task<> (LoadingService::*request)(CancellationToken), CancellationToken token);
    Task<> Show(CancellationToken token);
    Task<> Hide(CancellationToken token);

    Ref<Olm_Core::UI::WindowManager> _windowManager;
    Ref<LoadingWindow> _window;  // while it is open
    std::shared_ptr<LoadingTimeTracker> _loadingTimeTracker = std::make_shared<LoadingTimeTracker>();
    Task<> _lastRequest;
};

}  // namespace Varrow::Tindle::Loading

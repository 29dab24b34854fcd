#include "app/loading/LoadingService.h"

#include <malloc.h>

#include "platform/description/Register.h"
#include "platform/graphics/Graphics.h"

PLATFORM_REGISTER(Varrow::Tindle::Loading::LoadingWindow)

namespace Varrow::Tindle::Loading {

LoadingService::LoadingService(Ref<Olm_Core::UI::WindowManager> windowManager)
    : _windowManager(std::move(windowManager)) {
    Detach(_windowManager->PreLoad<LoadingWindow>());
}

LoadingService::~LoadingService() { _loadingTimeTracker->Stop(); }

Task<> LoadingService::ShowLoadingScreen(CancellationToken token) {
    return InTurn(&LoadingService::Show, std::move(token));
}

Task<> LoadingService::HideLoadingScreen(CancellationToken token) {
    return InTurn(&LoadingService::Hide, std::move(token));
}

// The end of a request lies with its coroutine: if that is taken down, those behind it are, too.
Task<> LoadingService::InTurn(Task<> (LoadingService::*request)(CancellationToken), CancellationToken token) {
    const CompletionSource<> end;
    co_await std::exchange(_lastRequest, end.Result());
    const Task<> running = (this->*request)(std::move(token));
    co_await WhenEnded(running);
    end.Complete();
    co_await running;
}

Task<> LoadingService::Show(CancellationToken token) {
    if (_window) co_return;
    _window = co_await _windowManager->OpenAsync<LoadingWindow>();
    _loadingTimeTracker->Start(token);
    co_await _window->Show(token);
}

Task<> LoadingService::Hide(CancellationToken token) {
    if (!_window) co_return;
    // What the last place has left goes back to the system while nobody waits for a movement.
    The<Graphics>().ForgetUnseen();
    malloc_trim(0);
    co_await _window->Close(std::move(token));
    _loadingTimeTracker->Stop();
    _window = nullptr;
}

}  // namespace Varrow::Tindle::Loading

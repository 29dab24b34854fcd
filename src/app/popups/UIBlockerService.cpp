/*
 * Keeps one blocking window open while any key is held, and counts separately the holds that also
 * want the overlay. Blocking counts first and then waits for the window, so IsBlocked is true
 * before anything can be seen. Every step after a wait therefore looks again at what is still
 * held.
 */
#include "app/popups/UIBlockerService.h"

namespace Olm_Core::UI {

UIBlockerService::UIBlockerService(Ref<WindowManager> windowManager)
    : _windowManager(std::move(windowManager)) {
    Detach(_windowManager->PreLoad<UIBlockerWindow>());
}

Guid UIBlockerService::Block(LoadingOverlay loadingOverlay) {
    const Guid blocker = The<Random>().NewGuid();
    Block(blocker, loadingOverlay);
    return blocker;
}

void UIBlockerService::Block(Guid blocker, LoadingOverlay loadingOverlay) {
    Detach(Appear(Hold(blocker, loadingOverlay), std::nullopt, {}));
}

Task<Guid> UIBlockerService::Block(float appearanceDelay, float visualAppearDuration,
                                   CancellationToken token) {
    const Guid blocker = The<Random>().NewGuid();
    const Task<> appearing = Appear(Hold(blocker, LoadingOverlay::Shown),
                                    Appearance{appearanceDelay, visualAppearDuration}, std::move(token));
    co_await WhenEnded(appearing);
    // Hold has already counted the key, so an appearance that was cancelled or failed has to be
    // taken back here.
    if (appearing.Status() != TaskStatus::Completed) Unblock(blocker);  // nobody else knows the key
    co_await appearing;
    co_return blocker;
}

UIBlockerService::Overlay UIBlockerService::Hold(Guid blocker, LoadingOverlay loadingOverlay) {
    ++_blockers[blocker];
    if (loadingOverlay == LoadingOverlay::Hidden) return Overlay::NotFirst;
    // Read before the count goes up; only the first overlay starts the fade, and later ones leave
    // it running.
    const bool isFirst = _overlayBlockers.empty();
    ++_overlayBlockers[blocker];
    return isFirst ? Overlay::First : Overlay::NotFirst;
}

Task<> UIBlockerService::Appear(Overlay overlay, std::optional<Appearance> appearance,
                                CancellationToken token) {
    co_await ShowWindow();
    // All may have been released during the wait, and then there is no window or no overlay left
    // to play.
    if (overlay != Overlay::First || _overlayBlockers.empty() || !_uiBlockerWindow) co_return;
    if (!appearance) co_return _uiBlockerWindow->PlayVisualPart();
    co_await _uiBlockerWindow->PlayVisualPart(appearance->delay, appearance->duration, std::move(token));
}

// As soon as its template is there, if it is still wanted by then.
Task<> UIBlockerService::ShowWindow() {
    co_await _windowManager->PreLoad<UIBlockerWindow>();
    // Several blocks can wait for the same template. The first to get here opens the window, and
    // the others find it set.
    if (_uiBlockerWindow || !IsBlocked()) co_return;
    _uiBlockerWindow = _windowManager->Open<UIBlockerWindow>();
    co_await _uiBlockerWindow->Show();
}

void UIBlockerService::Unblock(Guid blocker) {
    const auto release = [&](Counts& counts) {
        const auto held = counts.find(blocker);
        // An unknown key changes nothing. A key that blocked once without overlay and once with it
        // has counts of 2 and 1: its first release stops the overlay, its second closes the
        // window.
        if (held == counts.end() || --held->second > 0) return false;
        counts.erase(held);
        return counts.empty();
    };
    if (release(_overlayBlockers) && _uiBlockerWindow) _uiBlockerWindow->StopVisualPart();
    if (release(_blockers)) CloseWindow();
}

void UIBlockerService::UnblockAll() {
    // Releasing an old key after this does nothing, as its count is gone.
    _blockers.clear();
    _overlayBlockers.clear();
    if (_uiBlockerWindow) _uiBlockerWindow->StopVisualPart();
    CloseWindow();
}

void UIBlockerService::CloseWindow() {
    // The field is null before the window closes, so a new block opens a fresh one.
    if (const auto window = std::exchange(_uiBlockerWindow, nullptr)) window->CloseImmediate();
}

}  // namespace Olm_Core::UI

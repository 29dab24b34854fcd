/*
 * Fades the blocker's canvas group in and resets it, with one tween at a time.
 */
#include "app/popups/UIBlockerWindow.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(Olm_Core::UI::UIBlockerWindow)

namespace Olm_Core::UI {

void UIBlockerWindow::PlayVisualPart() { FadeIn(_visualAppearDelay, _visualAppearDuration); }

Task<> UIBlockerWindow::PlayVisualPart(float appearanceDelay, float visualAppearDuration,
                                       CancellationToken token) {
    FadeIn(appearanceDelay, visualAppearDuration);
    return _blockerTween.Ended(std::move(token), WhenCancelled::Complete);
}

void UIBlockerWindow::StopVisualPart() {
    _blockerTween.Kill();
    // Set after the kill, so that the fade cannot write over the 0.
    _canvasGroup->SetAlpha(0);
}

void UIBlockerWindow::FadeIn(float delay, float seconds) {
    // A running fade ends first, so that two never move the same alpha.
    _blockerTween.Kill();
    _blockerTween = FadeTo(*_canvasGroup, 1, {.seconds = seconds, .delay = delay});
}

}  // namespace Olm_Core::UI

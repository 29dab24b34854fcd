/*
 * Runs a gift box's two animations. Init resets the flags and starts the idle state, and
 * StartUnlockAnimation then plays the unlock state and waits until its time reaches 1 before it
 * calls the callback with true. Both starts do nothing before Init.
 */
#include "menu/main_menu/GiftTweener.h"

PLATFORM_REGISTER(Varrow::Tindle::UI::MainMenu::Category::GiftTweener)

namespace Varrow::Tindle::UI::MainMenu::Category {

void GiftTweener::Init(Ref<CanvasGroup>, Finished onFinished) {
    _onFinished = std::move(onFinished);
    _inited = true;
    _idlePlaying = _unlockAnimationPlaying = false;
    StartIdleAnimation();
}

void GiftTweener::StartIdleAnimation() {
    // The exchange sets the flag and returns its old value, so a second call stops here.
    if (!_inited || std::exchange(_idlePlaying, true)) return;
    _animator->Play(_idleStateName);
}

void GiftTweener::StartUnlockAnimation() {
    if (!_inited || std::exchange(_unlockAnimationPlaying, true)) return;
    _cancellationTokenSource = CancellationSource({Lifetime()});
    Detach(PlayAnimationAsync(_unlockBoxStateName, _cancellationTokenSource.Token()));
}

Task<> GiftTweener::PlayAnimationAsync(std::string stateName, CancellationToken cancellationToken) {
    _animator->Play(stateName);
    // Gives the animator a frame to enter the new state, or the wait could read the idle state's
    // time.
    co_await NextFrame(cancellationToken);
    co_await WaitForUnlockAnimationEndAsync(cancellationToken);
}

Task<> GiftTweener::WaitForUnlockAnimationEndAsync(CancellationToken cancellationToken) {
    co_await WaitUntil([this] { return _animator->CurrentState().time >= 1; }, cancellationToken);
    if (_onFinished) _onFinished(true);
}

}  // namespace Varrow::Tindle::UI::MainMenu::Category

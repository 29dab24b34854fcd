/*
 * Shows the logo's sprites one after another with a sound. The routine keeps running until the
 * sound has ended too, so taps during either are ignored.
 */
#include "menu/main_menu/MainMenuLogoAnimator.h"

PLATFORM_REGISTER(Varrow::Tindle::UI::MainMenu::MainMenuLogoAnimator)

namespace Varrow::Tindle::UI::MainMenu {

void MainMenuLogoAnimator::OnWake() {
    if (_targetImage) _defaultSprite = _targetImage->GetSprite();
    Hear(_button->Clicked(), &MainMenuLogoAnimator::PlayAnimation);
}

void MainMenuLogoAnimator::PlayAnimation() {
    if (_currentAnimation && _currentAnimation->IsRunning()) return;
    if (_sprites.empty() || !_targetImage) return;
    _currentAnimation = StartRoutine(PlayAnimationSequence());
}

Routine MainMenuLogoAnimator::PlayAnimationSequence() {
    const auto sound = _audioService->PlayAudio(_audioData);
    for (const std::shared_ptr<Sprite>& sprite : _sprites) {
        _targetImage->SetSprite(sprite);
        // At 30 pictures a second this waits about 0.033 seconds.
        co_await Delay(1 / _frameRate);
    }
    while (sound && sound->IsValid()) co_await NextFrame();
}

void MainMenuLogoAnimator::OnDisable() {
    // Stopped before the first picture is put back, or the routine could replace it again.
    if (_currentAnimation) _currentAnimation->Stop();
    if (_targetImage) _targetImage->SetSprite(_defaultSprite);
}

}  // namespace Varrow::Tindle::UI::MainMenu

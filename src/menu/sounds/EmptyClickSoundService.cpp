/*
 * Decides for each tap whether the click sound is played, from what the window events have
 * recorded before. Opening the menu switches the service on and closing it switches it off; the
 * list of windows opened since then selects which of two opposite rules applies.
 */
#include "menu/sounds/EmptyClickSoundService.h"

#include "app/flows/ActivityMenuWindow.h"

namespace Varrow::Tindle::Audio {

using Olm_Core::UI::Window;

EmptyClickSoundService::EmptyClickSoundService(Olm_Core::Audio::AudioData clickSound,
                                               Ref<Fenn::Input::InputReader> inputReader,
                                               Ref<Olm_Core::Audio::AudioService> audioService,
                                               Ref<IUIInteractionChecker> uiChecker,
                                               Ref<IInteractiveWorldObjectChecker> worldChecker,
                                               Ref<Olm_Core::UI::WindowManager> windowManager)
    : _audioData(std::move(clickSound)),
      _audioService(std::move(audioService)),
      _uiChecker(std::move(uiChecker)),
      _worldChecker(std::move(worldChecker)) {
    windowManager->OnWindowOpened().Add(this, &EmptyClickSoundService::OnOpened);
    windowManager->OnWindowClosed().Add(this, &EmptyClickSoundService::OnClosed);
    inputReader->Tapped().Add(this, &EmptyClickSoundService::OnTapped);
    // Double taps share the handler and so follow the same rules.
    inputReader->DoubleTapped().Add(this, &EmptyClickSoundService::OnTapped);
}

void EmptyClickSoundService::OnOpened(const Ref<Window>& window) {
    const bool isMenu = bool(window.As<Windows::ActivityMenuWindow>());
    _enabled |= isMenu;
    // A menu that opens comes in front of what was there, so earlier windows are forgotten. After
    // menu and then popup the list holds one window; when the popup closes it is empty and the
    // menu's rule returns.
    isMenu ? _inFront.clear() : _inFront.push_back(window);
}

void EmptyClickSoundService::OnClosed(const Ref<Window>& window) {
    if (window.As<Windows::ActivityMenuWindow>()) _enabled = false;
    // Does nothing for a window that the list no longer holds, such as one opened before the menu.
    std::erase(_inFront, window);
}

void EmptyClickSoundService::OnTapped(const Fenn::Input::Gestures::TapInput& tap) {
    if (!_enabled) return;
    const bool isButton = _uiChecker->IsInteractiveUI(tap.PressPosition);
    // The world is asked only when no window is in front and the UI has found nothing, so a UI
    // control hides a world object behind it.
    const bool isHeard = _inFront.empty()
                             ? !isButton && !_worldChecker->IsInteractiveWorldObject(tap.PressPosition)
                             : isButton;
    if (isHeard) _audioService->PlayAudio(_audioData);
}

}  // namespace Varrow::Tindle::Audio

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
    const auto enable = [this](bool on) {
        return [this, on](const Ref<Window>& window) {
            if (window.As<Windows::ActivityMenuWindow>()) _enabled = on;
        };
    };
    windowManager->OnWindowOpened().Add(this, enable(true));
    windowManager->OnWindowClosed().Add(this, enable(false));
    inputReader->Tapped().Add(this, &EmptyClickSoundService::OnTapped);
    inputReader->DoubleTapped().Add(this, &EmptyClickSoundService::OnTapped);
}

void EmptyClickSoundService::OnTapped(const Fenn::Input::Gestures::TapInput& tap) {
    if (!_enabled || _uiChecker->IsInteractiveUI(tap.PressPosition) ||
        _worldChecker->IsInteractiveWorldObject(tap.PressPosition))
        return;
    _audioService->PlayAudio(_audioData);
}

}  // namespace Varrow::Tindle::Audio

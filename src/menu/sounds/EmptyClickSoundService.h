#pragma once

#include "menu/sounds/InteractionCheckers.h"
#include "presentation/audio/AudioService.h"
#include "presentation/input/InputReader.h"
#include "presentation/windows/WindowManager.h"

namespace Varrow::Tindle::Audio {

// While the menu is open, a tap that hits nothing is heard, too. In the windows in front of it, which have no
// sounds of their own, it is the other way round: their buttons are heard.
class EmptyClickSoundService : public Living {
public:
    EmptyClickSoundService(Olm_Core::Audio::AudioData clickSound, Ref<Fenn::Input::InputReader> inputReader,
                           Ref<Olm_Core::Audio::AudioService> audioService,
                           Ref<IUIInteractionChecker> uiChecker,
                           Ref<IInteractiveWorldObjectChecker> worldChecker,
                           Ref<Olm_Core::UI::WindowManager> windowManager);

private:
    using Window = Olm_Core::UI::Window;

    void OnOpened(const Ref<Window>& window);
    void OnClosed(const Ref<Window>& window);
    void OnTapped(const Fenn::Input::Gestures::TapInput& tap);

    Olm_Core::Audio::AudioData _audioData;
    Ref<Olm_Core::Audio::AudioService> _audioService;
    Ref<IUIInteractionChecker> _uiChecker;
    Ref<IInteractiveWorldObjectChecker> _worldChecker;
    bool _enabled = false;
    std::vector<Ref<Window>> _inFront;
};

}  // namespace Varrow::Tindle::Audio

#pragma once

#include "presentation/input/InputReader.h"

namespace Varrow::Tindle {

class BackButtonListener;

// Gives the Escape key to the screen that was shown last. With none left, the key ends the app.
class BackButtonListenerService : public Living {
public:
    explicit BackButtonListenerService(Ref<Fenn::Input::InputReader> inputReader);

    void Register(Ref<BackButtonListener> listener) { _listeners.push_back(std::move(listener)); }
    void Unregister(const Ref<BackButtonListener>& listener);

    void OnBack();

private:
    void CloseApp();

    std::vector<Ref<BackButtonListener>> _listeners;
};

// On the button of a screen that leads back: the Escape key presses it. Where nobody provides the service, as
// in a window that is tried by itself, it does nothing.
class BackButtonListener : public Behaviour {
public:
    void OnBack();

    void OnEnable() override;
    void OnDisable() override;

private:
    OptionalService<BackButtonListenerService> _backButtonListenerService;

    BOOST_DESCRIBE_CLASS(BackButtonListener, (Behaviour), (OnBack), (), (_backButtonListenerService))
};

}  // namespace Varrow::Tindle

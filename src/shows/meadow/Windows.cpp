/*
 * Opens two windows through the window manager and handles what is pressed in them. Door opens
 * EarsWindow, whose switches mute sounds and which in turn opens GiftWindow. Opening and showing
 * are separate steps, the second after the first has delivered its window. Going back closes one
 * window at a time, the upper one first.
 */
#include "platform/description/Register.h"
#include "platform/objects/SceneEvent.h"
#include "platform/ui/Image.h"
#include "presentation/audio/AudioLayersService.h"
#include "presentation/audio_manager/AudioManager.h"
#include "presentation/input/InputReader.h"
#include "presentation/windows/WindowManager.h"

// Two windows, one over the other, and what is in them.

namespace Show {

using Olm_Core::UI::Window;
using Olm_Core::UI::WindowManager;

// Something to turn on and off, on at first.
class Switch : public Behaviour {
public:
    void Toggle() {
        // Flipped before the event, so that the listeners hear the new state.
        isOn = !isOn;
        face->SetSprite(isOn ? on : off);
        switched.Raise(isOn);
    }

private:
    Ref<Image> face;
    std::shared_ptr<Sprite> on;
    std::shared_ptr<Sprite> off;
    SceneEvent<bool> switched;
    // Neither the face nor the listeners are told of this first value, so the scene has to start
    // with the picture for on and with the sound audible.
    bool isOn = true;

    BOOST_DESCRIBE_CLASS(Switch, (Behaviour), (Toggle), (), (face, on, off, switched))
};
PLATFORM_REGISTER(Switch)

class MeadowWindow : public Window {
public:
    void Leave() {
        // Does nothing for a window that isn't open, so leaving twice does no harm once it has
        // closed. The closing runs on by itself, and nobody waits for it.
        if (IsOpen()) Detach(Close());
    }

private:
    BOOST_DESCRIBE_CLASS(MeadowWindow, (Window), (Leave), (), ())
};
PLATFORM_REGISTER(MeadowWindow)

class GiftWindow : public MeadowWindow {
    // Adds only a class of its own, and with it a key of its own, "GiftWindow", to load the
    // template by.
    BOOST_DESCRIBE_CLASS(GiftWindow, (MeadowWindow), (), (), ())
};
PLATFORM_REGISTER(GiftWindow)

// Who may be heard.
class EarsWindow : public MeadowWindow {
public:
    void LetFrogSpeak(bool isOn) {
        isOn ? layers->UnmuteAudioLayer("Speech") : layers->MuteAudioLayer("Speech");
    }
    // The switch says what may be heard and MuteAudio what may not, hence the negation: on gives
    // false.
    void LetMusicPlay(bool isOn) { audioManager->MuteAudio(AudioManager::AudioType::MUSIC, !isOn); }
    void OpenGift() { Detach(Open()); }

private:
    using AudioManager = Fenn::AudioManager::AudioManager;

    Task<> Open() {
        // The wait for the template ends together with this window, so no gift opens for one that
        // is gone.
        const Ref<GiftWindow> gift = co_await windowManager->OpenAsync<GiftWindow>({}, Lifetime());
        co_await gift->Show();
    }

    Service<WindowManager> windowManager;
    Service<Olm_Core::Audio::Services::AudioLayersService> layers;
    Service<AudioManager> audioManager;

    BOOST_DESCRIBE_CLASS(EarsWindow, (MeadowWindow), (LetFrogSpeak, LetMusicPlay, OpenGift), (),
                         (windowManager, layers, audioManager))
};
PLATFORM_REGISTER(EarsWindow)

// Opens the lower window, and closes the upper one when somebody goes back.
class Door : public Behaviour {
public:
    void Open() { Detach(OpenEars()); }

    void OnStart() override { inputReader->BackPressed().Add(this, &Door::CloseUpper); }

private:
    Task<> OpenEars() {
        const Ref<EarsWindow> ears = co_await windowManager->OpenAsync<EarsWindow>({}, Lifetime());
        co_await ears->Show();
    }
    void CloseUpper() {
        // Searches by the common base class, so it finds both kinds of window. The last one found
        // counts as the upper one.
        const auto windows = windowManager->Canvas()->Object().FindAllBelow<MeadowWindow>();
        if (!windows.empty()) windows.back()->Leave();
    }

    Service<WindowManager> windowManager;
    Service<Fenn::Input::InputReader> inputReader;

    BOOST_DESCRIBE_CLASS(Door, (Behaviour), (Open), (), (windowManager, inputReader))
};
PLATFORM_REGISTER(Door)

}  // namespace Show

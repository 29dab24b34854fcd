/*
 * Small behaviours for trying out gestures, camera panning, tray slots and music events, plus a
 * button that plays a sound. The groups are independent of each other, except that
 * MusicEventListener needs a binding of the kind MusicEventManagerInstaller makes. Two unrelated
 * classes share the name CameraController, and only their namespaces tell them apart. The last
 * list of each BOOST_DESCRIBE_CLASS opens private fields to reflection by name; a field left out
 * of it is state of the run.
 */
#pragma once

#include "platform/drawing/Camera.h"
#include "platform/ui/Image.h"
#include "platform/ui/Label.h"
#include "presentation/audio_manager/MusicEventManager.h"
#include "presentation/input/InputReader.h"
#include "presentation/widgets/TrayManager.h"

// Small scenes for developers, in which one can try the gestures, the tray, layers that pan, and a song's
// events.

namespace Fenn::Input::Sample::Scripts {

// Writes down what the fingers did last.
class InputReporting : public Behaviour {
public:
    void OnStart() override;
    void OnEnable() override;

private:
    // The type of the listeners decides Gesture, so a call need not spell it out. Label and
    // strings arrive by reference: a handler that outlives the call must copy them or refer to
    // something that lives as long as it does.
    template <class Gesture>
    void Report(Listeners<const Gesture&> gesture, const Ref<Label>& text, const std::string& caption,
                const std::string& name);

    Ref<Label> lastInputText, lastTapText;
    Ref<InputReader> inputReader;
    std::string lastInput, lastTap;  // their captions

    BOOST_DESCRIBE_CLASS(InputReporting, (Behaviour), (), (), (lastInputText, lastTapText, inputReader))
};

// Pans by dragging, smoothly.
class CameraController : public Behaviour {
public:
    void OnStart() override;
    void OnEnable() override;
    void OnUpdate() override;

private:
    void OnDragged(const Gestures::SwipeInput& swipe);

    Ref<Camera> targetCamera;
    Ref<InputReader> inputReader;
    float minXBounds = 0, maxXBounds = 0;
    float movementPadding = 0.1f;
    float dragSpeed = 1;
    // Not among the described fields, so it starts at 0 in each run and is no setting.
    float movementTarget = 0;

    BOOST_DESCRIBE_CLASS(CameraController, (Behaviour), (), (),
                         (targetCamera, inputReader, minXBounds, maxXBounds, movementPadding, dragSpeed))
};

}  // namespace Fenn::Input::Sample::Scripts

namespace Fenn::Parallax::Sample::Scripts {

// Pans with the keys A and D.
class CameraController : public Behaviour {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    // A Transform is enough here because panning needs a place and nothing of the camera itself,
    // unlike the dragging controller, which holds a Camera.
    Ref<Transform> targetCamera;
    float movementSpeed = 0.5f;  // units a second
    float minXBounds = 0, maxXBounds = 0;

    BOOST_DESCRIBE_CLASS(CameraController, (Behaviour), (), (),
                         (targetCamera, movementSpeed, minXBounds, maxXBounds))
};

}  // namespace Fenn::Parallax::Sample::Scripts

namespace Fenn::Tray::Samples {

class HideSlotVisual : public Behaviour, public ITraySlotEffect {
public:
    // Hands out a copy, so a caller can change its list without touching the configured one.
    std::vector<TraySlotEffectType> AppliedOn() const override { return appliedOn; }
    void Activate() override;
    void Deactivate() override;

private:
    Ref<Image> visual;
    std::vector<TraySlotEffectType> appliedOn;
    // Shares ownership: a sprite kept here stays alive until it is replaced or this behaviour
    // goes.
    std::shared_ptr<Sprite> image;

    BOOST_DESCRIBE_CLASS(HideSlotVisual, (Behaviour), (), (), (visual, appliedOn))
};

// Tells the log what happens in the first tray that is there.
class SlotEventSubscriptionExample : public Behaviour {
public:
    void OnStart() override;

private:
    std::vector<Ref<TrayManager>> trayManagers;
    BOOST_DESCRIBE_CLASS(SlotEventSubscriptionExample, (Behaviour), (), (), (trayManagers))
};

class SlotInstantiation : public Behaviour {
public:
    void OnStart() override;

private:
    Ref<TrayManager> trayManager;
    std::vector<std::shared_ptr<Sprite>> slotSprites;
    bool provideTemplates = false;
    std::vector<Ref<TraySlot>> slotTemplates;

    BOOST_DESCRIBE_CLASS(SlotInstantiation, (Behaviour), (), (),
                         (trayManager, slotSprites, provideTemplates, slotTemplates))
};

}  // namespace Fenn::Tray::Samples

namespace Fenn::AudioEvents::Samples {

class MusicEventListener : public Behaviour {
public:
    void OnEnable() override {
        // Subscribing here rather than in OnStart repeats it at each enabling, which suits a
        // subscription that lasts only while the behaviour is enabled. The service has to be
        // resolved before the first enabling.
        HearWhileEnabled(musicEventManager->EventTriggered(), &MusicEventListener::OnEvent);
    }

private:
    void OnEvent(int id);

    std::vector<int> ignoreEvents;
    Service<MusicEventManager> musicEventManager;

    BOOST_DESCRIBE_CLASS(MusicEventListener, (Behaviour), (), (), (ignoreEvents, musicEventManager))
};

class MusicEventManagerInstaller : public Installer {
public:
    void InstallBindings(Container& container) override {
        // Binds the object that already exists instead of letting the container make one, so
        // whoever asks for the manager hears the same events.
        container.Bind<MusicEventManager>().Instance(musicEventManager);
    }

private:
    Ref<MusicEventManager> musicEventManager;
    BOOST_DESCRIBE_CLASS(MusicEventManagerInstaller, (Installer), (), (), (musicEventManager))
};

}  // namespace Fenn::AudioEvents::Samples

using namespace platform;

class AudioButton : public Behaviour {
public:
    // Searched for once at waking and kept, so the manager has to be in the world by then; it is
    // not a field to fill in.
    void OnWake() override { audioManager = The<World>().Find<Fenn::AudioManager::AudioManager>(); }
    // Described as a public member, so that a scene can connect it by name.
    void OnClick() { audioManager->Play(clip, audioType, playbackType, volume); }

private:
    std::shared_ptr<AudioClip> clip;
    Fenn::AudioManager::AudioManager::AudioType audioType = {};
    Fenn::AudioManager::AudioManager::PlaybackType playbackType = {};
    // Goes to Play as it stands, and is 0 until it is set.
    float volume = 0;
    Ref<Fenn::AudioManager::AudioManager> audioManager;

    BOOST_DESCRIBE_CLASS(AudioButton, (Behaviour), (OnClick), (), (clip, audioType, playbackType, volume))
};

/*
 * Tells the container what the show's services are made of. Things that exist already, such as the
 * input readers and the audio managers, are bound as instances, while the window manager and the
 * audio source come from templates. The settings for groups, aliases, layers and mixers are handed
 * to the audio services as arguments.
 */
#include "platform/description/Register.h"
#include "platform/scenes/Template.h"
#include "platform/services/Installer.h"
#include "presentation/audio/AudioService.h"
#include "presentation/audio_manager/MusicEventManager.h"
#include "presentation/camera/CameraDragMovement.h"
#include "presentation/windows/WindowManager.h"

namespace Show {

using namespace Olm_Core::Audio;
using namespace Olm_Core::EnvCore::CameraControl;

// The meadow, from its left end to its right one.
struct Meadow : IWorldBounds {
    // 40 units wide, with its middle at 0.
    Olm_Core::Utils::Bounds WorldBounds() const override { return {.Left = -20, .Right = 20}; }
};

class ShowInstaller : public Installer {
public:
    void InstallBindings(Container& container) override {
        container.Bind<Fenn::Input::InputReader>().Instance(inputReader);
        // Another class than the InputReader above, in spite of the name. Basket and Door ask for
        // the one from Fenn, so the two bindings can't stand in for each other.
        container.Bind<Olm_Core::EnvCore::Input::InputReader>().Instance(cameraReader);
        container.Bind<ICameraController>().Instance(cameraController);
        // Bound under its interface too, so that a user of IWorldBounds needn't know the meadow.
        container.Bind<Meadow, IWorldBounds>();
        container.Bind<CameraBounds>();
        // Made on a copy of the template's root, which brings along the canvas that the manager
        // puts its windows below.
        container.Bind<Olm_Core::UI::WindowManager>().OnCopyOf(windowManager->Root());

        container.Bind<Fenn::AudioManager::AudioManager>().Instance(audioManager);
        container.Bind<Fenn::AudioEvents::MusicEventManager>().Instance(music);

        container.BindInterfaces<AudioClipsUsageContainer>();
        container.Bind<AudioConfigsContainer>().With(audioGroups, aliases);
        container.Bind<Olm_Core::Audio::Services::AudioLayersService>().With(audioLayers);
        // The mixer, like the two templates, is dereferenced during the installation itself, so
        // all three must be set before it.
        container.BindInterfaces<Varrow::Tindle::Audio::AudioMixersProvider>().With(mixer->Groups());
        BindAudioService(container, AudioScope::Project, audioSource->Root());
    }

private:
    Ref<Fenn::Input::InputReader> inputReader;
    Ref<Olm_Core::EnvCore::Input::InputReader> cameraReader;
    Ref<ICameraController> cameraController;
    Ref<Fenn::AudioManager::AudioManager> audioManager;
    Ref<Fenn::AudioEvents::MusicEventManager> music;
    std::shared_ptr<Template> windowManager;
    std::shared_ptr<AudioGroupsListConfig> audioGroups;
    std::shared_ptr<AliasesConfig> aliases;
    std::shared_ptr<AudioLayers> audioLayers;
    std::shared_ptr<AudioMixer> mixer;
    std::shared_ptr<Template> audioSource;

    BOOST_DESCRIBE_CLASS(ShowInstaller, (Installer), (), (),
                         (inputReader, cameraReader, cameraController, audioManager, music, windowManager,
                          audioGroups, aliases, audioLayers, mixer, audioSource))
};
PLATFORM_REGISTER(ShowInstaller)

}  // namespace Show

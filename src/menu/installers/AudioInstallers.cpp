/*
 * Binds the sound services at two levels: one set for the whole app and one for a single activity,
 * both through BindAudioService with a different scope. The project installer also binds the
 * shared configurations, the mixer and the click sounds. FirstSounds belongs to the project level
 * and starts a preload when it is initialised.
 */
#include "menu/installers/AudioInstallers.h"

#include "app/services/AudioMixerController.h"
#include "menu/sounds/EmptyClickSoundService.h"
#include "presentation/audio/AudioConfigsContainer.h"

PLATFORM_REGISTER(Varrow::Tindle::Installers::AudioManagerInstaller)
PLATFORM_REGISTER(Varrow::Tindle::Installers::AudioServiceInstaller)
PLATFORM_REGISTER(Varrow::Tindle::Installers::ProjectAudioServiceInstaller)

namespace Varrow::Tindle::Installers {

using namespace Olm_Core::Audio;

void AudioManagerInstaller::InstallBindings(Container& container) {
    container.Bind<Fenn::AudioManager::AudioManager>().Instance(audioManager);
}

void AudioServiceInstaller::InstallBindings(Container& container) {
    BindAudioService(container, AudioScope::Activity, _audioSourceTemplate->Root());
}

// Has the clips loaded that are to sound without delay from the first touch on.
class FirstSounds : public Initialisable {
public:
    // The startup list is handed over with the binding below, while the loader comes from the
    // container.
    FirstSounds(Ref<AudioStartup> startup, Ref<IAudioClipsLoader> loader)
        : startup(std::move(startup)), loader(std::move(loader)) {}

    void Initialise() override {
        AudioConfigList configs;
        // The list is optional: without one, or when it does not unpack, nothing is preloaded. The
        // load is detached, so initialising does not wait for the clips.
        if (startup && startup->TryUnpack(configs)) Detach(loader->PreloadAudioClipsFromConfigs(configs));
    }

private:
    Ref<AudioStartup> startup;
    Ref<IAudioClipsLoader> loader;
};

void ProjectAudioServiceInstaller::InstallBindings(Container& container) {
    container.BindInterfaces<AudioClipsUsageContainer>();
    container.Bind<AudioConfigsContainer>().With(_audioGroupsListConfig, _aliasesConfig);
    container.Bind<Olm_Core::Audio::Services::AudioLayersService>().With(_audioLayers);
    // The provider gets the mixer's groups and the controller the mixer itself, so _audioMixer
    // must be set before this runs.
    container.BindInterfacesAndSelf<Audio::AudioMixersProvider>().With(_audioMixer->Groups());
    container.BindInterfacesAndSelf<Audio::AudioMixerController>().With(_audioMixer);
    BindAudioService(container, AudioScope::Project, _audioSourceTemplate->Root());
    container.Bind<FirstSounds>().With(_projectScopeAudioStartup);

    // Eager, so the service exists without anybody asking for it.
    container.Bind<Audio::EmptyClickSoundService>().With(_emptyClickSound).Eager();
    container.Bind<Audio::DefaultUIInteractionChecker, Audio::IUIInteractionChecker>();
    container.Bind<Audio::DefaultWorldObjectChecker, Audio::IInteractiveWorldObjectChecker>();
}

}  // namespace Varrow::Tindle::Installers

/*
 * Declares the installers for the audio manager, for the sounds of one activity and for those of
 * the whole app. Each holds the assets its bindings need, described by name so that reflection can
 * reach them.
 */
#pragma once

#include "platform/scenes/Template.h"
#include "presentation/audio/AudioData.h"
#include "presentation/audio/AudioStartup.h"
#include "presentation/audio_manager/AudioManager.h"

namespace Varrow::Tindle::Installers {

class AudioManagerInstaller : public Installer {
public:
    void InstallBindings(Container& container) override;

private:
    Ref<Fenn::AudioManager::AudioManager> audioManager;

    BOOST_DESCRIBE_CLASS(AudioManagerInstaller, (Installer), (), (), (audioManager))
};

// The sounds of one activity.
class AudioServiceInstaller : public Installer {
public:
    void InstallBindings(Container& container) override;

private:
    // Its root is passed on with the activity scope; InstallBindings reads it without a check, so
    // it must be set.
    std::shared_ptr<Template> _audioSourceTemplate;

    BOOST_DESCRIBE_CLASS(AudioServiceInstaller, (Installer), (), (), (_audioSourceTemplate))
};

// The sounds of the whole app, and what all activities share of them.
class ProjectAudioServiceInstaller : public Installer {
public:
    void InstallBindings(Container& container) override;

private:
    std::shared_ptr<Template> _audioSourceTemplate;
    // May be left empty; then no clips are preloaded at the start.
    Ref<Olm_Core::Audio::AudioStartup> _projectScopeAudioStartup;
    std::shared_ptr<AudioMixer> _audioMixer;
    std::shared_ptr<Olm_Core::Audio::AudioLayers> _audioLayers;
    std::shared_ptr<Olm_Core::Audio::AudioGroupsListConfig> _audioGroupsListConfig;
    std::shared_ptr<Olm_Core::Audio::AliasesConfig> _aliasesConfig;
    Olm_Core::Audio::AudioData _emptyClickSound;

    // The names have to match the fields above, and a field that is not listed can't be reached
    // through the description.
    BOOST_DESCRIBE_CLASS(ProjectAudioServiceInstaller, (Installer), (), (),
                         (_audioSourceTemplate, _projectScopeAudioStartup, _audioMixer, _audioLayers,
                          _audioGroupsListConfig, _aliasesConfig, _emptyClickSound))
};

}  // namespace Varrow::Tindle::Installers

#pragma once

#include <memory>
#include <string>

#include "core/resources/ResourceInstallers.h"
#include "platform/assets/Assets.h"
#include "platform/sound/VorbisWriter.h"
#include "presentation/audio/AudioService.h"
#include "support/Ears.h"

namespace Olm_Core::Audio {

// An app with the project's audio and that of one activity.
struct AudioApp {
    using Unload = AudioClipUnloadType;

    AudioApp() {
        app.Put("pop.ogg", Tone(0.2f));
        app.Put("song.ogg", Tone(1));
        app.Put("hallo.ogg", Tone(0.2f));
        app.Put("Mixer.data",
                R"({"$type": "AudioMixer", "groups": [{"name": "SFX"}, {"name": "VO"}, {"name": "Choir"}]})");
        app.Put("Groups.data",
                R"({"$type": "AudioGroupsListConfig", "_audioMixer": "Mixer", "_audioGroupNames": ["SFX"]})");
        app.Put("Layers.data", R"({"$type": "AudioLayers", "layers": ["Speech"]})");
        app.Put("Old.data", R"({"$type": "AudioConfig", "_audioGroupName": "SFX", "_audioClipConfigs": [
            {"_guid": "song", "_alias": "Audio_pop"}, {"_guid": "song"}]})");
        app.Put("New.data", R"({"$type": "AudioConfig", "_audioGroupName": "SFX", "_audioClipConfigs": [
            {"_guid": "pop", "_alias": "Audio_pop", "_volume": 0.5}]})");
        app.Put("Choir.data", R"({"$type": "AudioConfig", "_audioGroupName": "Choir", "_audioClipConfigs": [
            {"_guid": "song", "_alias": "Audio_song"}]})");
        app.Put("Aliases.data",
                R"({"$type": "AliasesConfig", "_allAliasesAudioConfigs": ["Old", "New", "Choir"]})");
        app.Put("Source.template", R"({"name": "Source", "components": [{"$type": "AudioSource"}]})");
        source = Load<platform::Template>("Source");

        project = std::make_shared<platform::Container>("Project");
        BindProject(*project);
        project->Finish();
        activity = std::make_shared<platform::Container>("Activity", project.get());
        Bind(*activity, AudioScope::Activity);
        activity->Finish();
        service = activity->Resolve<LocalizedAudioService>();
        layers = project->Resolve<Services::AudioLayersService>();
    }

    ~AudioApp() {
        activity->Close();
        project->Close();
    }

    static std::string Tone(float seconds) {
        platform::AudioClip::Samples samples;
        samples.values.resize(size_t(seconds * float(samples.rate)));
        for (size_t i = 0; i < samples.values.size(); ++i) samples.values[i] = i / 50 % 2 ? 9000 : -9000;
        return platform::WriteVorbis(samples);
    }

    static void BindProject(platform::Container& container) {
        ResourceManagement::ResourceManagementInstaller().InstallBindings(container);
        container.BindInterfaces<AudioClipsUsageContainer>();
        container.Bind<AudioConfigsContainer>().With(Load<AudioGroupsListConfig>("Groups"),
                                                     Load<AliasesConfig>("Aliases"));
        container.Bind<Services::AudioLayersService>().With(Load<AudioLayers>("Layers"));
        container.BindInterfacesAndSelf<Varrow::Tindle::Audio::AudioMixersProvider>().With(
            Load<platform::AudioMixer>("Mixer")->Groups());
        Bind(container, AudioScope::Project);
    }

    static void Bind(platform::Container& container, AudioScope scope) {
        ResourceManagement::ResourceAccessInstaller().InstallBindings(container);
        BindAudioService(container, scope, Load<platform::Template>("Source")->Root());
    }

    template <class T>
    static std::shared_ptr<T> Load(const std::string& key) {
        return The<Assets>().Load<T>(key);
    }

    static AudioData Sound(const std::string& clip, Unload unload = Unload::AfterPlayback,
                           const std::string& layer = "", const std::string& group = "SFX") {
        return AudioData(clip, group, unload, 1, layer);
    }

    TestApp app;
    Ears ears{app};
    std::shared_ptr<platform::Template> source;
    std::shared_ptr<platform::Container> project;
    std::shared_ptr<platform::Container> activity;
    platform::Ref<LocalizedAudioService> service;
    platform::Ref<Services::AudioLayersService> layers;
};

}  // namespace Olm_Core::Audio

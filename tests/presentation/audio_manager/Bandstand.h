/*
 * Sets up an app with a mixer, three channels and an audio manager, all described as JSON, for
 * test fixtures to inherit. The constructor first stores the mixer and the templates that refer to
 * it, then binds the manager in the project container, and copies the manager last, when all that
 * it names is in place. Helpers make silent songs and single objects on top of that.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include <fmt/format.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "platform/services/Container.h"
#include "platform/sound/VorbisWriter.h"
#include "presentation/audio_manager/AudioController.h"
#include "support/Ears.h"
#include "support/Fingers.h"

namespace Fenn::AudioManager {

// An app with an audio manager and its three channels, of which whoever comes into the world gets it.
struct Bandstand {
    using AudioType = AudioManager::AudioType;
    using PlaybackType = AudioManager::PlaybackType;

    Bandstand() {
        app.Put("Mixer.data",
                R"({"$type": "AudioMixer", "groups": [{"name": "All", "parameter": "MasterVolume",
            "groups": [{"name": "Music", "parameter": "MusicVolume"}, {"name": "SFX", "parameter": "SFXVolume"},
                       {"name": "VO", "parameter": "VOVolume"}]}]})");
        // Doubled braces stand for literal ones in fmt. {0} is the channel's name and {1} its
        // component, so Music refers to MusicSource and MusicQueue.
        const std::string channel = R"({{"name": "{0}", "components": [
            {{"$type": "{1}", "soundTemplate": "@{0}Source", "queueTemplate": "@{0}Queue"}}]}})";
        for (const char* name : {"Music", "SFX", "VO"}) {
            // Tests rely on the 0.8: it is the volume expected when a sound is played without one
            // of its own.
            const std::string source =
                fmt::format(R"({{"$type": "AudioSource", "group": "Mixer/{}", "volume": 0.8}})", name);
            app.Put(fmt::format("{}Source.template", name),
                    fmt::format(R"({{"name": "Source", "components": [{}]}})", source));
            // The same source as above with an AudioQueue beside it.
            app.Put(
                fmt::format("{}Queue.template", name),
                fmt::format(R"({{"name": "Queue", "components": [{}, {{"$type": "AudioQueue"}}]}})", source));
        }
        app.Put(
            "Manager.template",
            fmt::format(R"({{"name": "Manager", "components": [{{"$type": "Fenn.AudioManager.AudioManager",
                    "audioMixer": "Mixer", "musicController": "./Music", "sFXController": "./SFX",
                    "vOController": "./VO"}}], "children": [{}, {}, {}]}})",
                        fmt::format(fmt::runtime(channel), "Music", "AudioController"),
                        fmt::format(fmt::runtime(channel), "SFX", "AudioController"),
                        fmt::format(fmt::runtime(channel), "VO", "VOAudioController")));
        // No manager exists yet, so the binding looks for it in the world when asked. One must be
        // there by then, as the result is used unchecked.
        project.Bind<AudioManager>().From([this](const platform::Request&) {
            const platform::Ref<AudioManager> found = app.World().Find<AudioManager>();
            return std::static_pointer_cast<AudioManager>(found->shared_from_this());
        });
        app.World().SetProjectInjector(&project);
        manager = app.Copy("Manager")->Find<AudioManager>();
    }

    // Gives silence of the wanted length, encoded so that a test can store it as a music file and
    // load it. The sample count is seconds times rate, with any fraction dropped.
    static std::string Song(float seconds) {
        platform::AudioClip::Samples samples;
        samples.values.resize(size_t(seconds * float(samples.rate)));
        return platform::WriteVorbis(samples);
    }

    // One object with this component.
    template <class T>
    platform::Ref<T> Bring(const std::string& component) {
        // Numbered keys (Guest0, Guest1) keep one component's template from replacing another's.
        const std::string key = fmt::format("Guest{}", guests++);
        app.Put(key + ".template", fmt::format(R"({{"name": "Guest", "components": [{}]}})", component));
        return app.Copy(key)->Find<T>();
    }
    int guests = 0;

    // Must stay ahead of ears and fingers, which take it while they are being initialised.
    TestApp app;
    Ears ears{app};
    Fingers fingers{app};
    platform::Container project{"Project"};
    platform::Ref<AudioManager> manager;
    // Tests time their runs by these lengths, in seconds, so changing one shifts what they hear.
    std::shared_ptr<platform::AudioClip> hello = Ears::Tone("hello", 1);
    std::shared_ptr<platform::AudioClip> again = Ears::Tone("again", 1);
    std::shared_ptr<platform::AudioClip> pop = Ears::Tone("pop", 0.2f);
};

}  // namespace Fenn::AudioManager

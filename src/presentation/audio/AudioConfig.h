#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/app/PreloadedSingletonConfigAsset.h"
#include "core/results/ReadOnlyCollections.h"
#include "platform/loading/AssetReference.h"
#include "platform/sound/AudioMixer.h"

namespace Olm_Core::Audio {

// When a clip is unloaded: as soon as nobody plays it, or with the scope that has loaded it.
enum class AudioClipUnloadType { AfterPlayback = 0, Scope = 1 };
BOOST_DESCRIBE_ENUM(AudioClipUnloadType, AfterPlayback, Scope)

namespace AudioConfigs {

class AudioClipConfig {
public:
    const std::string& Guid() const { return _guid.RuntimeKey(); }  // the key of its clip
    const std::string& Alias() const { return _alias; }             // a name to play it by, or none
    float Volume() const { return _volume; }                        // 0 to 1
    AudioClipUnloadType UnloadType() const { return _unloadType; }
    bool IsPreload() const { return _isPreload; }

private:
    AssetReference _guid;
    std::string _alias;
    float _volume = 1;
    AudioClipUnloadType _unloadType = AudioClipUnloadType::AfterPlayback;
    bool _isPreload = false;

    BOOST_DESCRIBE_CLASS(AudioClipConfig, (), (), (), (_guid, _alias, _volume, _unloadType, _isPreload))
};

// Sounds that play through one group of the mixer:
//
//     { "$type": "AudioConfig", "_audioGroupName": "SFX", "_audioClipConfigs": [
//         { "_guid": "audio/sounds/button-click", "_alias": "Audio_button_click", "_volume": 0.8 } ] }
class AudioConfig : public DataAsset {
public:
    const std::string& AudioGroupName() const { return _audioGroupName; }
    const std::vector<AudioClipConfig>& AudioClipConfigs() const { return _audioClipConfigs; }

private:
    std::string _audioGroupName;
    std::vector<AudioClipConfig> _audioClipConfigs;

    BOOST_DESCRIBE_CLASS(AudioConfig, (DataAsset), (), (), (_audioGroupName, _audioClipConfigs))
};

}  // namespace AudioConfigs

// The mixer groups that sounds may name.
class AudioGroupsListConfig : public Olm_Core::Utils::PreloadedSingletonConfigAsset {
public:
    const std::vector<std::string>& AudioGroupNames() const { return _audioGroupNames; }

private:
    std::shared_ptr<AudioMixer> _audioMixer;
    std::vector<std::string> _audioGroupNames;

    BOOST_DESCRIBE_CLASS(AudioGroupsListConfig, (Olm_Core::Utils::PreloadedSingletonConfigAsset), (), (),
                         (_audioMixer, _audioGroupNames))
};

// The configs whose sounds can be played by their aliases.
class AliasesConfig : public Olm_Core::Utils::PreloadedSingletonConfigAsset {
public:
    const std::vector<std::shared_ptr<AudioConfigs::AudioConfig>>& AllAliasesAudioConfigs() const {
        return _allAliasesAudioConfigs;
    }

private:
    std::vector<std::shared_ptr<AudioConfigs::AudioConfig>> _allAliasesAudioConfigs;

    BOOST_DESCRIBE_CLASS(AliasesConfig, (Olm_Core::Utils::PreloadedSingletonConfigAsset), (), (),
                         (_allAliasesAudioConfigs))
};

// The names of the layers that can be muted by themselves. The layer without a name, on which all else plays,
// is always there and not listed.
class AudioLayers : public Olm_Core::Utils::PreloadedSingletonConfigAsset {
public:
    DataStructures::ReadOnlyList<std::string> Layers() const { return layers; }

private:
    std::vector<std::string> layers;

    BOOST_DESCRIBE_CLASS(AudioLayers, (Olm_Core::Utils::PreloadedSingletonConfigAsset), (), (), (layers))
};

}  // namespace Olm_Core::Audio

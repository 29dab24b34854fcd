#pragma once

#include <cstdint>
#include <limits>

#include "presentation/audio/AudioConfig.h"

namespace Olm_Core::Audio {

constexpr int32_t noAudioIndex = std::numeric_limits<int32_t>::max();

// A sound that somebody wants to play, as components and operations hold it: an entry of a config, by its
// place there, or values given in code.
class AudioData {
public:
    AudioData() = default;
    AudioData(std::string clipID, std::string group, AudioClipUnloadType unloadType, float volume,
              std::string audioLayer);

    // Without an entry: no id, and a silent volume.
    std::string AudioClipID() const;
    std::string AudioGroupName() const;
    std::string AudioLayerName() const { return _audioLayer; }
    AudioClipUnloadType GetAudioClipUnloadType() const;
    float AudioVolume() const;  // 0 to 1

    bool IsAudioGroupConfigSet() const { return _audioConfig || _isManual; }
    bool IsAudioClipValid() const { return _isManual || FindEntry(); }

private:
    const AudioConfigs::AudioClipConfig* FindEntry() const;

    std::shared_ptr<AudioConfigs::AudioConfig> _audioConfig;
    std::string _audioLayer;
    int32_t _audioIndex = noAudioIndex;

    bool _isManual = false;
    std::string _manualClipID;
    std::string _manualGroup;
    AudioClipUnloadType _manualUnloadType = AudioClipUnloadType::AfterPlayback;
    float _manualVolume = 0;

    BOOST_DESCRIBE_CLASS(AudioData, (), (), (), (_audioConfig, _audioLayer, _audioIndex))
};

// The same for a sound that each language has for itself.
class LocalizedAudioData {
public:
    // The entry that it names, or none.
    const AudioConfigs::LocalizedAudioClipConfig* ClipConfig() const;

    std::string LocalizationKey() const;  // empty without an entry
    std::string AudioGroupName() const;
    const std::string& AudioLayerName() const { return _audioLayer; }
    bool SetAudioLayer() const { return _setAudioLayer; }  // else it plays on no layer
    float AudioVolume() const;                             // 0 to 1
    AudioClipUnloadType UnloadType() const;
    bool IsPreload() const;
    bool IsConfigSet() const { return _audioConfig && _audioIndex != noAudioIndex; }

private:
    std::shared_ptr<AudioConfigs::LocalizedAudioConfig> _audioConfig;
    std::string _audioLayer;
    int32_t _audioIndex = noAudioIndex;
    bool _setAudioLayer = false;

    BOOST_DESCRIBE_CLASS(LocalizedAudioData, (), (), (),
                         (_audioConfig, _audioLayer, _audioIndex, _setAudioLayer))
};

}  // namespace Olm_Core::Audio

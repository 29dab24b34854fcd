#pragma once

#include <cstdint>
#include <limits>

#include "platform/locales/LocalisedReference.h"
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

// A spoken line, which each language has for itself: "BeachPuzzleVoice/well-done" in data, or with a layer
// { "_line": "BeachPuzzleVoice/well-done", "_audioLayer": "Speech" }.
class LocalizedAudioData {
public:
    const LocalisedReference& Line() const { return _line; }
    const std::string& AudioLayerName() const { return _audioLayer; }  // empty: it plays on no layer

private:
    LocalisedReference _line;
    std::string _audioLayer;

    friend Form<LocalizedAudioData>;
    BOOST_DESCRIBE_CLASS(LocalizedAudioData, (), (), (), (_line, _audioLayer))
};

}  // namespace Olm_Core::Audio

template <>
struct platform::Form<Olm_Core::Audio::LocalizedAudioData> {
    static void Read(Olm_Core::Audio::LocalizedAudioData& value, Reader& reader);
    static void Write(const Olm_Core::Audio::LocalizedAudioData& value, Writer& writer);
};

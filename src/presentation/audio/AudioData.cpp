/*
 * Resolves the clip, group, unload type and volume of a sound, either from values given in code or
 * from an entry of a config. Without an entry the getters fall back to the manual fields, whose
 * defaults are an empty id and volume 0. It also reads and writes localized lines, which have a
 * short form in data.
 */
#include "presentation/audio/AudioData.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(Olm_Core::Audio::AudioData)
PLATFORM_REGISTER(Olm_Core::Audio::LocalizedAudioData)

namespace Olm_Core::Audio {

AudioData::AudioData(std::string clipID, std::string group, AudioClipUnloadType unloadType, float volume,
                     std::string audioLayer)
    : _audioLayer(std::move(audioLayer)),
      _isManual(true),
      _manualClipID(std::move(clipID)),
      _manualGroup(std::move(group)),
      _manualUnloadType(unloadType),
      _manualVolume(volume) {}

const AudioConfigs::AudioClipConfig* AudioData::FindEntry() const {
    if (!_audioConfig) return nullptr;
    const auto& entries = _audioConfig->AudioClipConfigs();
    // With three entries the indexes 0 to 2 are valid. A negative index gives no entry, and
    // noAudioIndex, the largest int32_t, fails the size check.
    return _audioIndex >= 0 && size_t(_audioIndex) < entries.size() ? &entries[size_t(_audioIndex)] : nullptr;
}

std::string AudioData::AudioClipID() const {
    const auto* const entry = FindEntry();
    return _isManual || !entry ? _manualClipID : entry->Guid();
}

std::string AudioData::AudioGroupName() const {
    // This needs the config but no entry, so with an index out of range the group is still the
    // config's while the clip id is empty.
    return _isManual || !_audioConfig ? _manualGroup : _audioConfig->AudioGroupName();
}

AudioClipUnloadType AudioData::GetAudioClipUnloadType() const {
    const auto* const entry = FindEntry();
    return _isManual || !entry ? _manualUnloadType : entry->UnloadType();
}

float AudioData::AudioVolume() const {
    const auto* const entry = FindEntry();
    return _isManual || !entry ? _manualVolume : entry->Volume();
}

}  // namespace Olm_Core::Audio

using Olm_Core::Audio::LocalizedAudioData;

void platform::Form<LocalizedAudioData>::Read(LocalizedAudioData& value, Reader& reader) {
    if (reader.GetKind() == Reader::Kind::Record)
        return ReadRecord(&value, TypeOf<LocalizedAudioData>(), reader);
    // What is not a record is the line itself. The reset drops a layer name that the value had
    // before.
    value = {};
    platform::Read(value._line, reader);
}

void platform::Form<LocalizedAudioData>::Write(const LocalizedAudioData& value, Writer& writer) {
    WriteRecord(&value, TypeOf<LocalizedAudioData>(), writer);
}

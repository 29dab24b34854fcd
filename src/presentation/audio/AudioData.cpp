#include "presentation/audio/AudioData.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(Olm_Core::Audio::AudioData)
PLATFORM_REGISTER(Olm_Core::Audio::LocalizedAudioData)

namespace Olm_Core::Audio {

template <class Entry>
static const Entry* EntryAt(const std::vector<Entry>& entries, int32_t index) {
    return index >= 0 && size_t(index) < entries.size() ? &entries[size_t(index)] : nullptr;
}

AudioData::AudioData(std::string clipID, std::string group, AudioClipUnloadType unloadType, float volume,
                     std::string audioLayer)
    : _audioLayer(std::move(audioLayer)),
      _isManual(true),
      _manualClipID(std::move(clipID)),
      _manualGroup(std::move(group)),
      _manualUnloadType(unloadType),
      _manualVolume(volume) {}

const AudioConfigs::AudioClipConfig* AudioData::FindEntry() const {
    return _audioConfig ? EntryAt(_audioConfig->AudioClipConfigs(), _audioIndex) : nullptr;
}

std::string AudioData::AudioClipID() const {
    const auto* const entry = FindEntry();
    return _isManual || !entry ? _manualClipID : entry->Guid();
}

std::string AudioData::AudioGroupName() const {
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

const AudioConfigs::LocalizedAudioClipConfig* LocalizedAudioData::ClipConfig() const {
    return _audioConfig ? EntryAt(_audioConfig->LocalizedClipConfigs(), _audioIndex) : nullptr;
}

std::string LocalizedAudioData::LocalizationKey() const {
    const auto* const entry = ClipConfig();
    return entry ? entry->LocalizationKey : std::string();
}

std::string LocalizedAudioData::AudioGroupName() const {
    return _audioConfig ? _audioConfig->AudioGroupName() : std::string();
}

float LocalizedAudioData::AudioVolume() const {
    const auto* const entry = ClipConfig();
    return entry ? entry->Volume : 1;
}

AudioClipUnloadType LocalizedAudioData::UnloadType() const {
    const auto* const entry = ClipConfig();
    return entry ? entry->UnloadType : AudioClipUnloadType::Scope;
}

bool LocalizedAudioData::IsPreload() const {
    const auto* const entry = ClipConfig();
    return entry && entry->IsPreload;
}

}  // namespace Olm_Core::Audio

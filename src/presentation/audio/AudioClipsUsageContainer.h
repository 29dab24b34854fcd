#pragma once

#include <unordered_map>

#include "presentation/audio/AudioPlayToken.h"

namespace Olm_Core::Audio {

using AudioConfigList = DataStructures::ReadOnlyList<std::shared_ptr<AudioConfigs::AudioConfig>>;

// Counts how many sounds use each clip, in all scopes.
class IAudioClipsUsageContainer {
public:
    virtual ~IAudioClipsUsageContainer() = default;
    virtual void RemoveAudioClipID(const AudioPlayToken& token) = 0;
    virtual void RemoveAudioConfig(const AudioConfigList& audioConfigs) = 0;
    virtual void IncreaseAssetReferenceUsageCount(const AudioPlayToken& token) = 0;
    virtual void DecreaseAssetReferenceUsageCount(const AudioPlayToken& token) = 0;
    virtual bool ContainsClip(const AudioPlayToken& token) const = 0;
    virtual int GetAudioReferencesUsagesCount(const AudioPlayToken& token) const = 0;
};

class AudioClipsUsageContainer : public IAudioClipsUsageContainer {
public:
    void RemoveAudioClipID(const AudioPlayToken& token) override { _audioClipIDs.erase(token.audioClipID); }
    void RemoveAudioConfig(const AudioConfigList& audioConfigs) override {
        for (const auto& config : audioConfigs)
            for (const auto& clip : config->AudioClipConfigs()) _audioClipIDs.erase(clip.Guid());
    }
    void IncreaseAssetReferenceUsageCount(const AudioPlayToken& token) override {
        ++_audioClipIDs[token.audioClipID];
    }
    void DecreaseAssetReferenceUsageCount(const AudioPlayToken& token) override {
        if (ContainsClip(token)) --_audioClipIDs[token.audioClipID];
    }
    bool ContainsClip(const AudioPlayToken& token) const override {
        return _audioClipIDs.contains(token.audioClipID);
    }
    int GetAudioReferencesUsagesCount(const AudioPlayToken& token) const override {
        return ContainsClip(token) ? _audioClipIDs.at(token.audioClipID) : 0;
    }

private:
    std::unordered_map<std::string, int> _audioClipIDs;
};

}  // namespace Olm_Core::Audio

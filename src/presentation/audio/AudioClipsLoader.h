#pragma once

#include <unordered_map>

#include "core/resources/ResourceAccessToken.h"
#include "platform/sound/AudioClip.h"
#include "presentation/audio/AudioClipsUsageContainer.h"

namespace Olm_Core::Audio {

class IAudioClipsLoader {
public:
    virtual ~IAudioClipsLoader() = default;
    virtual Task<> PreloadAudioClipsFromConfigs(AudioConfigList audioGroupConfigs,
                                                CancellationToken cancellationToken = {}) = 0;
    virtual Task<std::shared_ptr<AudioClip>> LoadAudioClip(const AudioPlayToken& token,
                                                           CancellationToken cancellationToken = {}) = 0;
    virtual void UnloadAudioConfig(const AudioConfigList& audioConfigs) = 0;
    virtual void UnloadAllAudioClips() = 0;
    virtual void UnloadAudioClip(const AudioPlayToken& token) = 0;
    virtual std::shared_ptr<AudioClip> GetCachedAudioClip(const std::string& audioClipID) const = 0;
    virtual bool IsAudioClipLoaded(const std::string& audioClipID) const = 0;
};

namespace Loaders {

// Keeps the clips of one scope loaded until they are unloaded or the scope ends. A load that fails throws.
class ResourceManagerAudioLoader : public IAudioClipsLoader, public Living {
public:
    using Clip = std::shared_ptr<AudioClip>;

    explicit ResourceManagerAudioLoader(Ref<ResourceManagement::ResourceAccessToken> resourceAccessToken)
        : _resourceAccessToken(std::move(resourceAccessToken)) {}

    Task<> PreloadAudioClipsFromConfigs(AudioConfigList audioGroupConfigs,
                                        CancellationToken cancellationToken) override;

    Task<Clip> LoadAudioClip(const AudioPlayToken& token, CancellationToken cancellationToken) override {
        return LoadAudioClipByID(token.audioClipID, std::move(cancellationToken));
    }
    Task<Clip> LoadAudioClipByID(std::string audioClipID, CancellationToken cancellationToken = {});

    void UnloadAudioConfig(const AudioConfigList& audioConfigs) override;
    void UnloadAllAudioClips() override;  // and ends the loader
    void UnloadAudioClip(const AudioPlayToken& token) override { UnloadAudioClipByID(token.audioClipID); }
    void UnloadAudioClipByID(const std::string& audioClipID);

    Clip GetCachedAudioClip(const std::string& audioClipID) const override;  // or none
    bool IsAudioClipLoaded(const std::string& audioClipID) const override {
        return _audioCache.contains(audioClipID);
    }

private:
    Ref<ResourceManagement::ResourceAccessToken> _resourceAccessToken;
    std::unordered_map<std::string, Clip> _audioCache;
};

}  // namespace Loaders
}  // namespace Olm_Core::Audio

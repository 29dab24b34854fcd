#include "presentation/audio/AudioClipsLoader.h"

#include "platform/tasks/Waits.h"

namespace Olm_Core::Audio::Loaders {

using Clip = ResourceManagerAudioLoader::Clip;

Task<> ResourceManagerAudioLoader::PreloadAudioClipsFromConfigs(AudioConfigList audioGroupConfigs,
                                                                CancellationToken cancellationToken) {
    std::vector<Task<>> loads;
    for (const auto& config : audioGroupConfigs)
        for (const auto& clip : config->AudioClipConfigs())
            if (!IsAudioClipLoaded(clip.Guid()))
                loads.push_back(WithoutResult(LoadAudioClipByID(clip.Guid(), cancellationToken)));
    return WhenAll(std::move(loads));
}

Task<Clip> ResourceManagerAudioLoader::LoadAudioClipByID(std::string audioClipID,
                                                         CancellationToken cancellationToken) {
    if (Clip cached = GetCachedAudioClip(audioClipID)) co_return cached;
    Clip clip = co_await ResourceManagement::LoadAssetAsync<AudioClip>(_resourceAccessToken, audioClipID,
                                                                       cancellationToken);
    if (clip) _audioCache[audioClipID] = clip;
    co_return clip;
}

Clip ResourceManagerAudioLoader::GetCachedAudioClip(const std::string& audioClipID) const {
    const auto cached = _audioCache.find(audioClipID);
    return cached == _audioCache.end() ? nullptr : cached->second;
}

void ResourceManagerAudioLoader::UnloadAudioClipByID(const std::string& audioClipID) {
    const auto cached = _audioCache.extract(audioClipID);
    if (cached) _resourceAccessToken->ReleaseAsset(cached.mapped());
}

void ResourceManagerAudioLoader::UnloadAudioConfig(const AudioConfigList& audioConfigs) {
    for (const auto& config : audioConfigs)
        for (const auto& clip : config->AudioClipConfigs()) UnloadAudioClipByID(clip.Guid());
}

void ResourceManagerAudioLoader::UnloadAllAudioClips() {
    _audioCache.clear();
    _resourceAccessToken->Dispose();
}

}  // namespace Olm_Core::Audio::Loaders

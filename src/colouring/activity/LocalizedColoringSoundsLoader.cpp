/*
 * Loads a book's spoken lines and music on request and holds at most one finished clip of each
 * kind. A new line or a new load of the music first gives back the clip held before, through the
 * same token that loaded it. Without a sounds asset, as after FullUnload, requests log an error
 * and return null.
 */
#include "colouring/activity/LocalizedColoringSoundsLoader.h"

#include "core/resources/LocalizedResources.h"

namespace Coloring::AssetLoading {

Task<std::shared_ptr<AudioClip>> LocalizedColoringSoundsLoader::LoadAssetAsync(
    int index, CancellationToken cancellationToken) {
    if (!_soundsAsset) {
        Log::Error("Sounds asset references data is null.");
        co_return nullptr;
    }
    const auto& lines = _soundsAsset->GetLocalizedReferences();
    if (index < 0 || index >= int(lines.size())) {
        Log::Error(fmt::format("Invalid audioclip index: {}", index));
        co_return nullptr;
    }
    // The index starts at 0 and outlives an unload, so it counts only together with a clip. A load
    // that gave null is tried again.
    if (index == _lastLoadedAudioIndex && _loadedAudioClip) co_return _loadedAudioClip;

    // The old clip goes before the wait, so it is gone even if the new load fails.
    UnloadAsset();
    _loadedAudioClip = co_await Olm_Core::ResourceManagement::LocalizationSupport::LoadAssetAsync<AudioClip>(
        _resourceAccessToken, lines[index], cancellationToken);
    _lastLoadedAudioIndex = index;
    co_return _loadedAudioClip;
}

Task<std::shared_ptr<AudioClip>> LocalizedColoringSoundsLoader::LoadBackgroundMusic(
    CancellationToken cancellationToken) {
    if (!_soundsAsset) {
        Log::Error("Theme data is not loaded yet.");
        co_return nullptr;
    }
    UnloadBackgroundMusic();
    _backgroundMusic = co_await Olm_Core::ResourceManagement::LoadAssetAsync<AudioClip>(
        _resourceAccessToken, _soundsAsset->GetBackgroundMusicReference(), cancellationToken);
    co_return _backgroundMusic;
}

void LocalizedColoringSoundsLoader::Release(std::shared_ptr<AudioClip>& clip) {
    // The field is emptied before the clip is given back, so a second call finds null and releases
    // nothing twice.
    if (const auto loaded = std::exchange(clip, nullptr); loaded && _resourceAccessToken)
        _resourceAccessToken->ReleaseAsset(loaded);
}

void LocalizedColoringSoundsLoader::FullUnload() {
    UnloadAsset();
    UnloadBackgroundMusic();
    _soundsAsset = nullptr;
}

}  // namespace Coloring::AssetLoading

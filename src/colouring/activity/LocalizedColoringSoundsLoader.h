/*
 * Declares a loader that shares the clips it loads but stays in charge of releasing them: whoever
 * plays one must be done with it before the next load or unload of its kind. Lines are kept by
 * index and reused, while the music is loaded anew on each request.
 */
#pragma once

#include "colouring/activity/AssetLoading.h"
#include "colouring/activity/LocalizedSoundsAsset.h"
#include "platform/sound/AudioClip.h"

namespace Coloring::AssetLoading {

// The lines and the music of a book, for those who play them by themselves.
class LocalizedColoringSoundsLoader : public IColoringAssetLoader<AudioClip>, public Living {
public:
    LocalizedColoringSoundsLoader(std::shared_ptr<Sounds::LocalizedSoundsAsset> soundsAsset,
                                  Ref<ResourceAccessToken> resourceAccessToken)
        : _soundsAsset(std::move(soundsAsset)), _resourceAccessToken(std::move(resourceAccessToken)) {}

    Task<std::shared_ptr<AudioClip>> LoadAssetAsync(int index, CancellationToken cancellationToken) override;
    void UnloadAsset() override { Release(_loadedAudioClip); }

    Task<std::shared_ptr<AudioClip>> LoadBackgroundMusic(CancellationToken cancellationToken);
    void UnloadBackgroundMusic() { Release(_backgroundMusic); }

    // Also lets go of the sounds asset, which only the constructor sets, so this loader loads
    // nothing afterwards.
    void FullUnload() override;

private:
    void Release(std::shared_ptr<AudioClip>& clip);

    std::shared_ptr<Sounds::LocalizedSoundsAsset> _soundsAsset;
    Ref<ResourceAccessToken> _resourceAccessToken;
    std::shared_ptr<AudioClip> _loadedAudioClip;
    std::shared_ptr<AudioClip> _backgroundMusic;
    int _lastLoadedAudioIndex = 0;
};

}  // namespace Coloring::AssetLoading

/*
 * Loads the pages of a colouring book by index and holds one at a time, given back through the
 * resource token before the next is fetched. FullUnload also lets go of the book itself, after
 * which a request for a page ends in a log line and null.
 */
#include "colouring/activity/AssetLoading.h"

PLATFORM_REGISTER(Coloring::AssetLoading::ColoringImagesAsset)
PLATFORM_REGISTER(Coloring::AssetLoading::ColoringThemesDatabase)
PLATFORM_REGISTER(Fenn::Colouring::ColoringImageListAsset)

namespace Coloring::AssetLoading {

void ColoringImagesAsset::Unload() {
    for (AssetReference& sprite : _sprites) sprite.Release();
}

Task<std::shared_ptr<Sprite>> ColoringSpritesLoader::LoadAssetAsync(int index,
                                                                    CancellationToken cancellationToken) {
    if (!_imagesAsset) {
        Log::Error("Theme asset references data is null.");
        co_return nullptr;
    }
    const auto& pages = _imagesAsset->GetAssetReferences();
    if (index < 0 || index >= int(pages.size())) {
        Log::Error(fmt::format("Invalid sprite index: {}", index));
        co_return nullptr;
    }
    // The index alone would not do: it starts at 0, which is a real page, and it stays as it was
    // after UnloadAsset.
    if (index == _lastLoadedSpriteIndex && _loadedSprite) co_return _loadedSprite;

    UnloadAsset();
    _loadedSprite = co_await Olm_Core::ResourceManagement::LoadAssetAsync<Sprite>(
        _resourceToken, pages[index], cancellationToken);
    _lastLoadedSpriteIndex = index;
    co_return _loadedSprite;
}

void ColoringSpritesLoader::UnloadAsset() {
    // The member is emptied before the release, so a second call finds nothing to give back.
    if (const auto loaded = std::exchange(_loadedSprite, nullptr); loaded && _resourceToken)
        _resourceToken->ReleaseAsset(loaded);
}

void ColoringSpritesLoader::FullUnload() {
    UnloadAsset();
    if (_imagesAsset) _imagesAsset->Unload();
    _imagesAsset = nullptr;
}

// The pointer leads into _themeEntries and holds only while that list is unchanged. With two
// entries for a theme the first wins.
const AssetReference* ColoringThemesDatabase::GetThemeReference(ThemeName theme) const {
    const auto entry = std::ranges::find(_themeEntries, theme, &ThemeEntry::theme);
    return entry == _themeEntries.end() ? nullptr : &entry->coloringAssetReference;
}

}  // namespace Coloring::AssetLoading

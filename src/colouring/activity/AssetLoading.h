#pragma once

#include "core/resources/ResourceAccessToken.h"
#include "menu/analytics/ThemeName.h"
#include "platform/drawing/Sprite.h"

// The pages of a colouring book, and who loads them: one at a time.

namespace Coloring::AssetLoading {

using namespace platform;
using Olm_Core::ResourceManagement::ResourceAccessToken;
using Varrow::Tindle::Activities::ThemeName;

template <class T>
class IColoringAssetLoader {
public:
    virtual ~IColoringAssetLoader() = default;

    // None, after a line in the log, when there is no such place.
    virtual Task<std::shared_ptr<T>> LoadAssetAsync(int index, CancellationToken cancellationToken) = 0;
    virtual void UnloadAsset() = 0;
    virtual void FullUnload() = 0;  // nothing can be loaded then
};

class ColoringImagesAsset : public DataAsset {
public:
    ThemeName Theme() const { return _themeName; }
    const std::vector<AssetReference>& GetAssetReferences() const { return _sprites; }
    void Unload();  // what its references hold by themselves

private:
    ThemeName _themeName = ThemeName::None;
    std::vector<AssetReference> _sprites;  // in the order of the pages

    BOOST_DESCRIBE_CLASS(ColoringImagesAsset, (DataAsset), (), (), (_themeName, _sprites))
};

class ColoringSpritesLoader : public IColoringAssetLoader<Sprite>, public Living {
public:
    ColoringSpritesLoader(std::shared_ptr<ColoringImagesAsset> imagesAsset,
                          Ref<ResourceAccessToken> resourceToken)
        : _imagesAsset(std::move(imagesAsset)), _resourceToken(std::move(resourceToken)) {}

    Task<std::shared_ptr<Sprite>> LoadAssetAsync(int index, CancellationToken cancellationToken) override;
    void UnloadAsset() override;
    void FullUnload() override;

private:
    std::shared_ptr<ColoringImagesAsset> _imagesAsset;
    Ref<ResourceAccessToken> _resourceToken;
    std::shared_ptr<Sprite> _loadedSprite;
    int _lastLoadedSpriteIndex = 0;
};

// The book of each theme.
class ColoringThemesDatabase : public DataAsset {
public:
    struct ThemeEntry {
        ThemeName theme = ThemeName::None;
        AssetReference coloringAssetReference;

        BOOST_DESCRIBE_CLASS(ThemeEntry, (), (theme, coloringAssetReference), (), ())
    };

    const AssetReference* GetThemeReference(ThemeName theme) const;  // or none

private:
    std::vector<ThemeEntry> _themeEntries;

    BOOST_DESCRIBE_CLASS(ColoringThemesDatabase, (DataAsset), (), (), (_themeEntries))
};

}  // namespace Coloring::AssetLoading

namespace Fenn::Colouring {

class ColoringImageListAsset : public DataAsset {
public:
    const std::vector<std::shared_ptr<Sprite>>& Images() const { return _coloringImages; }

private:
    std::vector<std::shared_ptr<Sprite>> _coloringImages;

    BOOST_DESCRIBE_CLASS(ColoringImageListAsset, (DataAsset), (), (), (_coloringImages))
};

}  // namespace Fenn::Colouring

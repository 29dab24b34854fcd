#include "sticker_sandbox/scene/SpriteLibrarySwitcher.h"

PLATFORM_REGISTER(Fenn::_2D::Sprites::SpriteLibrarySwitchingData)
PLATFORM_REGISTER(Fenn::_2D::Sprites::SpriteLibrarySwitcher)

namespace Fenn::_2D::Sprites {

void SpriteLibrarySwitcher::OnStart() {
    if (!defaultAsset) Log::Warning("No default library asset assigned to sprite library!");
}

void SpriteLibrarySwitcher::SwapLibraries(const std::string& tag) {
    for (const SpriteLibrarySwitchingData& look : spriteLibraryAssets) {
        if (look.tag != tag) continue;
        _currentTag = tag;
        spriteLibrary->SetSprites(look.asset);
    }
}

void SpriteLibrarySwitcher::Default() {
    if (defaultAsset) spriteLibrary->SetSprites(defaultAsset);
    _currentTag.clear();
}

}  // namespace Fenn::_2D::Sprites

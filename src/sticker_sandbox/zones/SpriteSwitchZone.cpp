#include "sticker_sandbox/zones/SpriteSwitchZone.h"

#include "sticker_sandbox/scene/SpriteLibrarySwitcher.h"

PLATFORM_REGISTER(Fenn::Sandbox::Zones::SpriteSwitch::SpriteSwitchZone)
PLATFORM_REGISTER(Fenn::Sandbox::Zones::SpriteSwitch::SpriteSwitchElement)
PLATFORM_REGISTER(Fenn::Sandbox::Zones::SpriteSwitch::SpriteSwitch)
PLATFORM_REGISTER(Fenn::Sandbox::Zones::SpriteSwitch::SpriteSwitchHandler)

namespace Fenn::Sandbox::Zones::SpriteSwitch {

void SpriteSwitchZone::OnStart() {
    if (defaultSprite) return;
    for (const Ref<Sticker>& sticker : StickersInside())
        if (IsInteractable(*sticker) && sticker->Collider()->Touches(*objectCollider)) DoSwitch(*sticker);
}

void SpriteSwitchZone::ActivateOnSticker() {
    if (!lastInteracted) return;
    if (FarFromZone())
        activateCount = activateTime;
    else if (!lastInteracted->HeldByZone() && !hasActivated)
        StartRoutine(ActivateAfterDropping(Stickers::StickerUse(*lastInteracted)));
}

Routine SpriteSwitchZone::ActivateAfterDropping(Stickers::StickerUse sticker) {
    do co_await NextFrame();
    while (sticker && sticker->IsDropping());
    if (!sticker) co_return;
    DoSwitch(*sticker);
    if (lastInteracted == &*sticker) SandboxZone::ActivateOnSticker();
}

void SpriteSwitchZone::DoSwitch(const Sticker& sticker) const {
    const auto look = sticker.Object().FindBelow<_2D::Sprites::SpriteLibrarySwitcher>();
    if (!look) return;
    const bool isBlank = spriteTag.find_first_not_of(" \t\n\r") == std::string::npos;
    defaultSprite || isBlank ? look->Default() : look->SwapLibraries(spriteTag);
}

void SpriteSwitchHandler::Switch(const std::string& tag) {
    if (std::exchange(lastTag, tag) == tag) return;
    for (const SpriteSwitch& change : spriteSwitches)
        for (const SpriteSwitchElement& element : change.spritesToSwitch)
            if (element.prefix == tag) change.spriteRenderer->SetSprite(element.sprite);
}

void SpriteSwitchHandler::Reset() {
    for (const SpriteSwitch& change : spriteSwitches) change.spriteRenderer->SetSprite(change.defaultSprite);
    lastTag.clear();
}

}  // namespace Fenn::Sandbox::Zones::SpriteSwitch

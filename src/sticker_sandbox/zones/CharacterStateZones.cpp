#include "sticker_sandbox/zones/CharacterStateZones.h"

PLATFORM_REGISTER(Fenn::Sandbox::Zones::CharacterStateZone)
PLATFORM_REGISTER(Varrow::Tindle::Sandbox::Stickers::CharacterSpritesStateZone)
PLATFORM_REGISTER(Varrow::Tindle::Sandbox::Stickers::CharacterStateSwitcherWithCondition)

namespace Fenn::Sandbox::Zones {

void CharacterStateZone::OnStart() {
    if (!stickerInput) Log::Error("Sticker is null");
    if (!inputReader) Log::Error("Input null");
    if (!spriteLibrarySwitcher) Log::Error(Name() + " has nobody to dress.");
}

void CharacterStateZone::ProcessStickerEnter(Collider& other) {
    if (LetIn(other)) ActivateOnSticker();
}

void CharacterStateZone::ActivateOnSticker() {
    if (!lastInteracted) return;
    if (FarFromZone())
        activateCount = activateTime;
    else if (!lastInteracted->HeldByZone() && !std::exchange(hasActivated, true))
        StartRoutine(SwitchStickersInside());
}

Routine CharacterStateZone::SwitchStickersInside() {
    co_await NextFrame();
    if (spriteLibrarySwitcher) DoSwitch();
}

}  // namespace Fenn::Sandbox::Zones

namespace Varrow::Tindle::Sandbox::Stickers {

void CharacterSpritesStateZone::DoSwitch() {
    if (!HasTag()) return;
    spriteLibrarySwitcher->SwapLibraries(spriteTag);
    onZoneActivated.Raise(lastInteracted);
}

void CharacterStateSwitcherWithCondition::DoSwitch() {
    if (spriteLibrarySwitcher->CurrentTag() != switchIfCurrentSpriteLibrary) return;
    HasTag() ? spriteLibrarySwitcher->SwapLibraries(spriteTag) : spriteLibrarySwitcher->Default();
    onZoneActivated.Raise(lastInteracted);
}

}  // namespace Varrow::Tindle::Sandbox::Stickers

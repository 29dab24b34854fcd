#include "sticker_sandbox/zones/EffectZones.h"

PLATFORM_REGISTER(Fenn::Sandbox::Zones::DespawnStickerZone)
PLATFORM_REGISTER(Fenn::Sandbox::Zones::VoPlayerZone)
PLATFORM_REGISTER(Fenn::Sandbox::Zones::SortingOrderUpdate)
PLATFORM_REGISTER(Fenn::Sandbox::StickerRotator)

namespace Fenn::Sandbox::Zones {

void DespawnStickerZone::OnWake() {
    SandboxZone::OnWake();
    onlyActivateOnRelease = true;
}

void DespawnStickerZone::ActivateOnSticker() {
    if (!lastInteracted || lastInteracted->HeldByZone() || FarFromZone()) return;
    SandboxZone::ActivateOnSticker();
    if (stickerManager) stickerManager->ReleaseSticker(lastInteracted);
    lastInteracted = nullptr;
}

void VoPlayerZone::OnWake() {
    if (!objectCollider) objectCollider = Object().Find<Collider>();
    _soundPlayerAvailableAfterPlay = Object().Find<Fenn::AudioManager::SoundPlayerAvailableAfterPlay>();
}

void VoPlayerZone::ProcessStickerEnter(Collider& other) {
    if (!CanInteractWith(other) || !CheckInteractable()) return;
    SandboxZone::ProcessStickerEnter(other);
    if (_soundPlayerAvailableAfterPlay) _soundPlayerAvailableAfterPlay->Play();
}

void SortingOrderUpdate::OnWake() {
    SandboxZone::OnWake();
    onlyActivateOnRelease = true;
}

void SortingOrderUpdate::OnStart() {
    for (const Ref<Sticker>& sticker : StickersInside()) sticker->SetIdleSortingOrder(sortingOrder);
}

void SortingOrderUpdate::ProcessStickerEnter(Collider& other) {
    if (!IsLastInteracted(other)) return;
    if (FarFromZone()) return ForgetInside();
    insideZone = lastInteracted;
    if (WasReleased()) ActivateOnSticker();
}

void SortingOrderUpdate::ActivateOnSticker() {
    if (hasActivated || !lastInteracted || lastInteracted->HeldByZone() || FarFromZone()) return;
    SandboxZone::ActivateOnSticker();
    lastInteracted->SetIdleSortingOrder(sortingOrder);
}

void SortingOrderUpdate::ForgetInside() {
    if (insideZone) insideZone->SetIdleSortingOrder(0);
    insideZone = nullptr;
}

void SortingOrderUpdate::OnStickerInteracted(Sticker& sticker) {
    ForgetInside();
    SandboxZone::OnStickerInteracted(sticker);
}

}  // namespace Fenn::Sandbox::Zones

namespace Fenn::Sandbox {

void StickerRotator::RotateSticker(Ref<Stickers::Sticker> sticker) {
    if (sticker) TurnTo(sticker->Place(), rotation, {.seconds = rotationTime});
}

}  // namespace Fenn::Sandbox

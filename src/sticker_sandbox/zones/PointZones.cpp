#include "sticker_sandbox/zones/PointZones.h"

PLATFORM_REGISTER(Fenn::Sandbox::SnapToPointZone)
PLATFORM_REGISTER(Fenn::Sandbox::Zones::StickToPointZone)

namespace Fenn::Sandbox {

using Stickers::Sticker;

void SnapToPointZone::OnWake() {
    SandboxZone::OnWake();
    onlyActivateOnRelease = true;
    if (!snapPoint) snapPoint = &Place();
}

void SnapToPointZone::OnStart() {
    for (const Ref<Sticker>& sticker : StickersInside()) {
        if (!IsInteractable(*sticker) || sticker->HeldByZone()) continue;
        zoneSticker = sticker;
        return SnapZoneSticker();
    }
}

bool SnapToPointZone::CheckInteractable() const { return zoneSticker && IsInteractable(*zoneSticker); }

void SnapToPointZone::ProcessStickerEnter(Collider& other) {
    if (zoneSticker) return;
    zoneSticker = Stickers::StickerOf(other);
    if (CheckInteractable() && !zoneSticker->HeldByZone() && !isZoneBusy) return ActivateOnSticker();
    zoneSticker = nullptr;
}

void SnapToPointZone::ProcessStickerStay(Collider& other) {
    if (!zoneSticker) return ProcessStickerEnter(other);
    if (!isZoneBusy) ActivateOnSticker();
}

void SnapToPointZone::ProcessStickerExit(Collider& other) {
    if (zoneSticker && zoneSticker->Collider().Get() == &other) Free();
}

void SnapToPointZone::ActivateOnSticker() {
    if (!zoneSticker) return;
    if (zoneSticker->HeldByZone())
        zoneSticker = nullptr;
    else if (!isZoneBusy && recentlyReleased && !(stickerInput && stickerInput->Holds(zoneSticker)))
        SnapZoneSticker();
}

void SnapToPointZone::SnapZoneSticker() {
    isZoneBusy = true;
    zoneSticker->SnapTo({.position = snapPoint->Position(),
                         .sortingOrder = startingSortingOrder,
                         .updateSorting = true,
                         .complete = WhileAlive([this] { StartRoutine(SetSortingNextFrame()); })});
    onZoneActivated.Raise(zoneSticker);
}

Routine SnapToPointZone::SetSortingNextFrame() {
    co_await NextFrame();
    if (overrideSortingAfterSnap && zoneSticker)
        zoneSticker->SetSortingOrder(overrideSortOrder, overrideLayer);
}

void SnapToPointZone::Free() {
    zoneSticker = nullptr;
    isZoneBusy = false;
}

// Also one whose place lies outside the zone, which has forgotten it since.
void SnapToPointZone::OnStickerInteracted(Sticker& sticker) {
    SandboxZone::OnStickerInteracted(sticker);
    if (zoneSticker == &sticker) Free();
    sticker.ExitZoneHold();
}

void SnapToPointZone::OnStickerDespawned(Sticker& sticker) {
    if (zoneSticker == &sticker) Free();
    SandboxZone::OnStickerDespawned(sticker);
}

}  // namespace Fenn::Sandbox

namespace Fenn::Sandbox::Zones {

void StickToPointZone::OnWake() {
    SandboxZone::OnWake();
    onlyActivateOnRelease = true;
}

void StickToPointZone::OnStart() {
    if (!activateOnAwake) return;
    for (const Ref<Sticker>& sticker : StickersInside())
        if (!FarFromZone(*sticker))
            sticker->SnapTo({.position = sticker->Place().Position(),
                             .sortingOrder = sortingOrder,
                             .updateSorting = true,
                             .instant = true});
}

void StickToPointZone::ActivateOnSticker() {
    const Ref<Sticker> sticker = lastInteracted;
    if (!sticker || sticker->HeldByZone() || FarFromZone()) return;
    SandboxZone::ActivateOnSticker();
    sticker->SnapTo({.position = sticker->Place().Position(),
                     .sortingOrder = sortingOrder,
                     .updateSorting = true,
                     .complete = [sticker, plays = shouldPlayPlaced] {
                         if (plays) sticker->Placed();
                     }});
}

// Whoever was held, by this zone or another, is in the hand now.
void StickToPointZone::OnStickerInteracted(Sticker& sticker) {
    SandboxZone::OnStickerInteracted(sticker);
    if (!dynamic_cast<Stickers::ImmovableSticker*>(&sticker)) sticker.ExitZoneHold();
}

}  // namespace Fenn::Sandbox::Zones

#include "sticker_sandbox/zones/SingleStickerSpawner.h"

PLATFORM_REGISTER(Fenn::Sandbox::Zones::Planter::SingleStickerSpawner)

namespace Fenn::Sandbox::Zones::Planter {

void SingleStickerSpawner::OnStart() {
    if (spawnOnStart) SpawnSticker(0);
}

void SingleStickerSpawner::Initialise(Ref<Stickers::Managers::StickerManager> manager, int spriteOrder) {
    stickerManager = manager;
    if (spriteRenderer) spriteRenderer->SetSortingOrder(spriteOrder);
    SpawnSticker(spriteOrder + 1);
}

void SingleStickerSpawner::SpawnSticker(int sortingOrder) {
    if (!stickerManager) return Log::Error(fmt::format("Sticker manager is not assigned on {}.", Name()));
    const Transform& point = spawnPoint ? *spawnPoint : Place();
    sticker = stickerManager->SpawnSticker(stickerToSpawn, point.Position().XY(),
                                           Stickers::Managers::UserAdded::No);
    if (!sticker) return;
    sticker->SnapTo({.position = sticker->Place().Position(),
                     .sortingOrder = sortingOrder,
                     .updateSorting = true,
                     .instant = true});
    HearWhileEnabled(sticker->OnInteracted(), &SingleStickerSpawner::OnStickerInteracted);
    HearWhileEnabled(stickerManager->StickerDespawned(), [this](Stickers::Sticker& gone) {
        if (despawnOnInteract && sticker == &gone) Object().Destroy();
    });
}

void SingleStickerSpawner::OnStickerInteracted(Stickers::Sticker& picked) {
    if (sticker != &picked) return;
    sticker = nullptr;
    picked.ExitZoneHold();
    if (!despawnOnInteract) return;
    if (despawnParticles) {
        despawnParticles->Object().SetParent(Object().Parent());
        despawnParticles->Play();
    }
    Object().Destroy();
}

}  // namespace Fenn::Sandbox::Zones::Planter

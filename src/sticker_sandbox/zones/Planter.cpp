#include "sticker_sandbox/zones/Planter.h"

#include "sticker_sandbox/stickers/Stage.h"

PLATFORM_REGISTER(Fenn::Sandbox::Zones::Planter::PlanterRow)
PLATFORM_REGISTER(Fenn::Sandbox::Zones::Planter::StickerDataToObject)
PLATFORM_REGISTER(Fenn::Sandbox::Zones::Planter::Planter)

namespace Fenn::Sandbox::Zones::Planter {

using Stickers::StickerUse;
using Stickers::Managers::UserAdded;

static const Stickers::StickerData* FruitOf(const std::shared_ptr<Template>& bush) {
    const auto spawner = bush ? bush->Find<SingleStickerSpawner>() : nullptr;
    return spawner ? spawner->StickerData().get() : nullptr;
}

bool StickerDataToObject::Grows(const Stickers::StickerData* kind) const {
    return (!spawnData || spawnData.get() == kind) && (!stickerSpawner || FruitOf(stickerSpawner) == kind);
}

void Planter::OnWake() {
    SandboxZone::OnWake();
    onlyActivateOnRelease = true;
    for (const PlanterRow& row : planterRows)
        for (const auto& marker : row.RowParent()->Children()) {
            slots.emplace_back(&marker->Place(), row.SortingOrder());
            marker->SetActive(false);
        }
}

void Planter::OnStart() {
    if (!objectCollider) return;
    const Box area = objectCollider->Bounds();
    for (const Hit& hit : The<Physics>().HitsInBox(area.centre.XY(), area.Size().XY(), 0)) {
        const Ref<Sticker> sticker = Stickers::StickerOf(*hit.collider);
        const auto spawner = sticker ? nullptr : hit.collider->Object().FindAbove<SingleStickerSpawner>();
        if (!sticker && !spawner) continue;
        const auto* const kind = sticker ? sticker->Data().get() : spawner->StickerData().get();
        const auto item =
            std::ranges::find_if(plantingItems, [&](const auto& each) { return each.Grows(kind); });
        if (item != plantingItems.end()) StartRoutine(Fit(*item, sticker, spawner));
    }
}

// Puts a plant that the scene has placed into the nearest hole.
Routine Planter::Fit(const StickerDataToObject& item, Ref<Sticker> sticker,
                     Ref<SingleStickerSpawner> spawner) {
    co_await NextFrame();
    ZoneSlot* const slot =
        GetClosestEmptySlot(sticker ? sticker->Place().Position() : spawner->Place().Position());
    if (!slot) co_return;
    int order = slot->SortingOrder();
    if (sticker) {
        StartRoutine(MoveToCentreNextFrame(slot->Position(), StickerUse(*sticker)));
    } else {
        spawner->Place().SetPosition(slot->Position());
        spawner->Initialise(stickerManager, order++);
        sticker = spawner->Sticker();
        if (!sticker) {
            spawner->Object().Destroy();
            co_return;
        }
    }
    slot->Fill(sticker);
    sticker->SnapTo({.position = sticker->Place().Position() + Vector3(0, item.SpawnYOffset()),
                     .sortingOrder = order,
                     .updateSorting = true,
                     .instant = true});
}

ZoneSlot* Planter::GetClosestEmptySlot(Vector3 position) { return NearestFree(slots, position, nullptr); }

bool Planter::HasInteractableStickers() const { return !plantingItems.empty(); }

bool Planter::CheckInteractable() const {
    return lastInteracted && std::ranges::any_of(plantingItems, [this](const StickerDataToObject& item) {
               return item.StickerData() == lastInteracted->Data();
           });
}

void Planter::ActivateOnSticker() {
    if (hasActivated || !CheckInteractable() || lastInteracted->HeldByZone() || FarFromZone()) return;
    SandboxZone::ActivateOnSticker();
    const Ref<Sticker> seed = lastInteracted;
    ZoneSlot* const slot = GetClosestEmptySlot(seed->Place().Position());
    if (!slot) return;
    snappingSticker = seed;
    seed->SnapTo({.position = slot->Position(),
                  .updateSorting = true,
                  .interruptInteract = interruptInteract,
                  .complete = WhileAlive([this, slot, seed] { SnapToComplete(*slot, seed); })});
}

void Planter::SnapToComplete(ZoneSlot& slot, const Ref<Sticker>& seed) {
    snappingSticker = nullptr;
    Burst(plantedParticles, slot);
    SpawnObject(slot, seed->Data().get());
    if (stickerManager) stickerManager->ReleaseSticker(seed);
}

void Planter::SpawnObject(ZoneSlot& slot, const Stickers::StickerData* seed) {
    for (const StickerDataToObject& item : plantingItems)
        if (item.StickerData().get() == seed && Grow(slot, item)) return;
}

// False when the data does not say what.
bool Planter::Grow(ZoneSlot& slot, const StickerDataToObject& item) {
    const Vector3 place = slot.Position();
    if (item.SpawnData() && stickerManager) {
        const auto plant = stickerManager->SpawnSticker(item.SpawnData(), place.XY(), UserAdded::Yes);
        if (!plant) return true;
        slot.Fill(plant);
        plant->SnapTo({.position = plant->Place().Position(),
                       .sortingOrder = slot.SortingOrder(),
                       .updateSorting = true,
                       .instant = true});
        StartRoutine(MoveToCentreNextFrame(place, StickerUse(*plant)));
        return true;
    }
    if (item.StickerSpawner()) {
        const Vector3 foot = place + Vector3(0, item.SpawnYOffset());
        const auto bush = Stickers::PutOnStage(*item.StickerSpawner(), foot, *this);
        const auto spawner = bush->FindBelow<SingleStickerSpawner>();
        spawner->Initialise(stickerManager, slot.SortingOrder());
        slot.Fill(spawner->Sticker());
        if (!spawner->Sticker()) bush->Destroy();
        return true;
    }
    Log::Error(
        fmt::format("Planting item {} is not set up correctly. It should be set to spawn a sticker or a "
                    "sticker spawner.",
                    item.StickerData()->Name()));
    return false;
}

Routine Planter::MoveToCentreNextFrame(Vector3 hole, StickerUse sticker) {
    co_await NextFrame();
    if (!sticker || !sticker->HeldByZone()) co_return;
    const Vector2 away = (hole - sticker->CentrePoint()).XY();
    sticker->Place().SetPosition(sticker->Place().Position() + away);
}

void Planter::Burst(const std::shared_ptr<Template>& particles, const ZoneSlot& slot) const {
    if (particles) Stickers::PutOnStage(*particles, slot.Position(), *this);
}

void Planter::OnStickerInteracted(Sticker& sticker) {
    SandboxZone::OnStickerInteracted(sticker);
    if (snappingSticker == &sticker) {  // caught on its way
        snappingSticker = nullptr;
        sticker.ExitZoneHold();
    }
    for (ZoneSlot& slot : slots) {
        if (!slot.IsPlaceOf(sticker)) continue;
        sticker.ExitZoneHold();
        slot.Clear();
        Burst(removedParticles, slot);
    }
}

void Planter::OnStickerDespawned(Sticker& sticker) {
    for (ZoneSlot& slot : slots)
        if (slot.IsPlaceOf(sticker)) slot.Clear();
    SandboxZone::OnStickerDespawned(sticker);
}

}  // namespace Fenn::Sandbox::Zones::Planter

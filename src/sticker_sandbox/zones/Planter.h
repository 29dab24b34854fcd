#pragma once

#include "sticker_sandbox/zones/SandboxZone.h"
#include "sticker_sandbox/zones/SingleStickerSpawner.h"
#include "sticker_sandbox/zones/ZoneSlot.h"

namespace Fenn::Sandbox::Zones::Planter {

// A row of holes in a bed: one at each child of its object.
class PlanterRow {
public:
    const Ref<SceneObject>& RowParent() const { return rowParent; }
    int SortingOrder() const { return sortingOrder; }

private:
    Ref<SceneObject> rowParent;
    int sortingOrder = 0;

    BOOST_DESCRIBE_CLASS(PlanterRow, (), (), (), (rowParent, sortingOrder))
};

// What grows from a seed: a sticker, or else a bush that bears one.
class StickerDataToObject {
public:
    const std::shared_ptr<Stickers::StickerData>& StickerData() const { return stickerData; }  // the seed
    const std::shared_ptr<Stickers::StickerData>& SpawnData() const { return spawnData; }
    const std::shared_ptr<Template>& StickerSpawner() const { return stickerSpawner; }
    float SpawnYOffset() const { return spawnYOffset; }

    bool Grows(const Stickers::StickerData* kind) const;

private:
    std::shared_ptr<Stickers::StickerData> stickerData;
    std::shared_ptr<Stickers::StickerData> spawnData;
    std::shared_ptr<Template> stickerSpawner;
    float spawnYOffset = 0;

    BOOST_DESCRIBE_CLASS(StickerDataToObject, (), (), (),
                         (stickerData, spawnData, stickerSpawner, spawnYOffset))
};

// A bed. A seed that is let go over it flies into the nearest free hole and grows; pulled out, the plant
// leaves the hole free.
class Planter : public SandboxZone {
public:
    void OnWake() override;
    void OnStart() override;

protected:
    void ActivateOnSticker() override;
    void OnStickerInteracted(Sticker& sticker) override;
    void OnStickerDespawned(Sticker& sticker) override;
    bool HasInteractableStickers() const override;
    bool CheckInteractable() const override;

private:
    Routine Fit(const StickerDataToObject& item, Ref<Sticker> sticker, Ref<SingleStickerSpawner> spawner);
    ZoneSlot* GetClosestEmptySlot(Vector3 position);
    void SnapToComplete(ZoneSlot& slot, const Ref<Sticker>& seed);
    void SpawnObject(ZoneSlot& slot, const Stickers::StickerData* seed);
    bool Grow(ZoneSlot& slot, const StickerDataToObject& item);
    Routine MoveToCentreNextFrame(Vector3 hole, Stickers::StickerUse sticker);
    void Burst(const std::shared_ptr<Template>& particles, const ZoneSlot& slot) const;

    std::vector<PlanterRow> planterRows;
    std::vector<StickerDataToObject> plantingItems;
    std::shared_ptr<Template> plantedParticles;
    std::shared_ptr<Template> removedParticles;
    std::vector<ZoneSlot> slots;   // the holes, row by row
    Ref<Sticker> snappingSticker;  // the seed that flies

    BOOST_DESCRIBE_CLASS(Planter, (SandboxZone), (), (),
                         (planterRows, plantingItems, plantedParticles, removedParticles))
};

}  // namespace Fenn::Sandbox::Zones::Planter

#pragma once

#include "sticker_sandbox/balloons/ObjectsGrouper.h"
#include "sticker_sandbox/zones/SnapZones.h"

namespace Varrow::Tindle {

// Has slots that take any number of stickers out of the child's hand. Where a slot carries a grouper, they
// are fanned out by it.
class MultipleObjectsSnapToZone : public Fenn::Sandbox::Zones::SnapToZone {
protected:
    using ZoneSlot = Fenn::Sandbox::Zones::ZoneSlot;
    using Sticker = Fenn::Sandbox::Stickers::Sticker;

    bool IsOpen(const ZoneSlot& slot) const override { return !HasInvalidData(slot); }  // filled or not
    void SnapSticker(Arrival arrival) override;
    void Take(ZoneSlot& slot, Sticker::Snap snap) override;
    void ClearSlot(ZoneSlot& slot, Sticker& sticker) override;
    ZoneSlot* GetNearestEmptySlot(const Sticker& sticker) override;  // or one that is filled
    void OnStickerInteracted(Sticker& sticker) override;
    void OnStickerDespawned(Sticker& sticker) override;

private:
    struct Attached {
        Ref<Sticker> sticker;
        ZoneSlot* slot;
    };
    ZoneSlot* FindSlotHolding(const Sticker& sticker) const;
    void LetGo(Sticker& sticker);
    static Ref<ObjectsGrouper> GrouperOf(const ZoneSlot& slot);

    std::vector<Attached> attachedStickers;  // the first one first

    BOOST_DESCRIBE_CLASS(MultipleObjectsSnapToZone, (SnapToZone), (), (), ())
};

}  // namespace Varrow::Tindle

#include "sticker_sandbox/balloons/MultipleObjectsSnapToZone.h"

PLATFORM_REGISTER(Varrow::Tindle::MultipleObjectsSnapToZone)

namespace Varrow::Tindle {

MultipleObjectsSnapToZone::ZoneSlot* MultipleObjectsSnapToZone::GetNearestEmptySlot(const Sticker& sticker) {
    ZoneSlot* nearest = nullptr;
    float least = INFINITY;
    for (ZoneSlot& slot : slots) {
        if (slot.StickerData() && slot.StickerData() != sticker.Data()) continue;
        const float distance = (slot.Position() - sticker.CentrePoint()).SquaredLength();
        if (distance >= least) continue;
        nearest = &slot;
        least = distance;
    }
    return nearest;
}

void MultipleObjectsSnapToZone::SnapSticker(Arrival arrival) {
    if (!lastInteracted || !lastInteracted->IsActive() || FindSlotHolding(*lastInteracted)) return;
    SnapToZone::SnapSticker(arrival);
}

void MultipleObjectsSnapToZone::Take(ZoneSlot& slot, Sticker::Snap snap) {
    const Ref<Sticker> sticker = lastInteracted;
    attachedStickers.push_back({sticker, &slot});
    SnapToZone::Take(slot, std::move(snap));
    if (const Ref<ObjectsGrouper> grouper = GrouperOf(slot)) grouper->AddObject(sticker->Place());
}

// The slot counts as filled by the first one left in it.
void MultipleObjectsSnapToZone::ClearSlot(ZoneSlot& slot, Sticker& sticker) {
    std::erase_if(attachedStickers, [&](const Attached& each) { return each.sticker == &sticker; });
    if (const Ref<ObjectsGrouper> grouper = GrouperOf(slot)) grouper->RemoveObject(sticker.Place());
    SnapToZone::ClearSlot(slot, sticker);
    const auto next = std::ranges::find(attachedStickers, &slot, &Attached::slot);
    if (next != attachedStickers.end()) slot.Fill(next->sticker);
}

void MultipleObjectsSnapToZone::OnStickerInteracted(Sticker& sticker) {
    if (DetachesWith(sticker.Object())) {
        for (const Attached& each : std::vector(attachedStickers))
            if (each.sticker) ClearSlot(*each.slot, *each.sticker);
    }
    LetGo(sticker);
    SnapToZone::OnStickerInteracted(sticker);
}

void MultipleObjectsSnapToZone::OnStickerDespawned(Sticker& sticker) {
    LetGo(sticker);
    SnapToZone::OnStickerDespawned(sticker);
}

void MultipleObjectsSnapToZone::LetGo(Sticker& sticker) {
    if (ZoneSlot* const slot = FindSlotHolding(sticker)) ClearSlot(*slot, sticker);
}

MultipleObjectsSnapToZone::ZoneSlot* MultipleObjectsSnapToZone::FindSlotHolding(
    const Sticker& sticker) const {
    for (const Attached& each : attachedStickers)
        if (each.sticker == &sticker) return each.slot;
    return nullptr;
}

Ref<ObjectsGrouper> MultipleObjectsSnapToZone::GrouperOf(const ZoneSlot& slot) {
    return slot.SlotPosition()->Object().Find<ObjectsGrouper>();
}

}  // namespace Varrow::Tindle

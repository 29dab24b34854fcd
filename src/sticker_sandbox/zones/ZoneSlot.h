#pragma once

#include "sticker_sandbox/stickers/Sticker.h"

namespace Fenn::Sandbox::Zones {

// A place for one sticker.
class ZoneSlot {
public:
    ZoneSlot() = default;
    ZoneSlot(Ref<Transform> slotPosition, int sortingOrder)
        : slotPosition(slotPosition), sortingOrder(sortingOrder) {}

    const Ref<Transform>& SlotPosition() const { return slotPosition; }
    const std::shared_ptr<Stickers::StickerData>& StickerData() const { return stickerData; }
    int SortingOrder() const { return sortingOrder; }
    Vector3 Position() const { return slotPosition->Position(); }

    // None as soon as it has left the hold, however that came.
    Ref<Stickers::Sticker> FilledBy() const {
        return filledBy && filledBy->HeldByZone() ? filledBy : nullptr;
    }
    bool IsPlaceOf(const Stickers::Sticker& sticker) const { return filledBy == &sticker; }
    void Fill(Ref<Stickers::Sticker> sticker) { filledBy = sticker; }
    void Clear() { filledBy = nullptr; }

private:
    Ref<Transform> slotPosition;
    std::shared_ptr<Stickers::StickerData> stickerData;  // the only kind that fits; none: any
    int sortingOrder = 0;
    Ref<Stickers::Sticker> filledBy;

    BOOST_DESCRIBE_CLASS(ZoneSlot, (), (), (), (slotPosition, stickerData, sortingOrder))
};

// The nearest free one that takes such a sticker, the first of several; none when there is none.
ZoneSlot* NearestFree(std::span<ZoneSlot> slots, Vector3 place, const Stickers::StickerData* kind);

}  // namespace Fenn::Sandbox::Zones

#include "sticker_sandbox/zones/ZoneSlot.h"

PLATFORM_REGISTER(Fenn::Sandbox::Zones::ZoneSlot)

namespace Fenn::Sandbox::Zones {

ZoneSlot* NearestFree(std::span<ZoneSlot> slots, Vector3 place, const Stickers::StickerData* kind) {
    ZoneSlot* nearest = nullptr;
    float least = INFINITY;
    for (ZoneSlot& slot : slots) {
        if (slot.FilledBy() || (slot.StickerData() && slot.StickerData().get() != kind)) continue;
        const float distance = (slot.Position() - place).SquaredLength();
        if (distance >= least) continue;
        nearest = &slot;
        least = distance;
    }
    return nearest;
}

}  // namespace Fenn::Sandbox::Zones

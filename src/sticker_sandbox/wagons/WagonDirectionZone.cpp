/*
 * Gives a wagon that enters a fixed x scale, keeps y and z, and has its balloons arranged anew.
 * The value is set, not flipped, so entering twice changes nothing more.
 */
#include "sticker_sandbox/wagons/WagonDirectionZone.h"

#include "sticker_sandbox/wagons/BalloonGrouper.h"

PLATFORM_REGISTER(Varrow::Tindle::WagonDirectionZone)

namespace Varrow::Tindle {

void WagonDirectionZone::OnTriggerEnter(Collider& other) {
    const Ref<WagonSticker> wagon = Fenn::Sandbox::Stickers::StickerOf(other).As<WagonSticker>();
    if (!wagon) return;
    const Vector3 scale = wagon->Place().LocalScale();
    wagon->Place().SetLocalScale({setXScaleTo, scale.y, scale.z});
    if (const auto grouper = wagon->Object().FindBelow<BalloonGrouper>()) grouper->ArrangeObjects();
}

}  // namespace Varrow::Tindle

/*
 * Passes a collider's coming and going on to the IZoneTriggers on its object, handing over the
 * guest's own collider, and ignores objects that have none.
 */
#include "sticker_sandbox/wagons/TriggerZone.h"

PLATFORM_REGISTER(Varrow::Tindle::TriggerZone)
PLATFORM_REGISTER(Varrow::Tindle::ToyTrain)

namespace Varrow::Tindle {

void TriggerZone::OnTriggerEnter(Collider& other) {
    if (const Ref<IZoneTriggers> guest = other.Object().Find<IZoneTriggers>()) guest->ZoneTriggerEnter(other);
}

void TriggerZone::OnTriggerExit(Collider& other) {
    if (const Ref<IZoneTriggers> guest = other.Object().Find<IZoneTriggers>()) guest->ZoneTriggerExit(other);
}

}  // namespace Varrow::Tindle

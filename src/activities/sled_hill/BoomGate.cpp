#include "activities/sled_hill/BoomGate.h"

PLATFORM_REGISTER(Varrow::Tindle::Toboggan::BoomGate)

namespace Varrow::Tindle::Toboggan {

void BoomGate::BoomGateUp() {
    animator->ResetTrigger(Down);
    animator->SetTrigger(Up);
}

void BoomGate::BoomGateDown() {
    audioManager->PlaySFX(gateDownSFX);
    animator->ResetTrigger(Up);
    animator->SetTrigger(Down);
}

}  // namespace Varrow::Tindle::Toboggan

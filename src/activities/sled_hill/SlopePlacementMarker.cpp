#include "activities/sled_hill/SlopePlacementMarker.h"

PLATFORM_REGISTER(Varrow::Tindle::Toboggan::SlopePlacementMarker)

namespace Varrow::Tindle::Toboggan {

void SlopePlacementMarker::OnEnable() {
    animator->ResetTrigger(downTrigger);
    animator->Update(0);
    glow->SetActive(true);
}

void SlopePlacementMarker::OnDisable() {
    animator->SetTrigger(downTrigger);
    glow->SetActive(false);
}

}  // namespace Varrow::Tindle::Toboggan

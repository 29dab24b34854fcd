/*
 * Keeps enabled masks in the shared list and searches it for the nearest one on given layers.
 */
#include "colouring/painting/LxMask.h"

#include "colouring/painting/LxInstances.h"

PLATFORM_REGISTER(Smearcore::LxMask)

namespace Smearcore {

void LxMask::OnEnable() { The<LxInstances<LxMask>>().Add(*this); }
void LxMask::OnDisable() { The<LxInstances<LxMask>>().Remove(*this); }

Ref<LxMask> LxMask::Find(Vector3 position, LayerMask layers) {
    LxMask* nearest = nullptr;
    float least = INFINITY;
    The<LxInstances<LxMask>>().ForEach([&](LxMask& mask) {
        // Squared lengths compare like lengths and need no root. At equal distance the mask
        // enabled first wins.
        const float distance = (mask.Place().Position() - position).SquaredLength();
        if (!layers.Has(mask.Object().Layer()) || distance >= least) return;
        nearest = &mask;
        least = distance;
    });
    return nearest;
}

}  // namespace Smearcore

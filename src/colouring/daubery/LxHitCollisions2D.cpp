/*
 * Turns a collision, as it begins and while it lasts, into paint hits. The impulses of its
 * contacts are summed into one force, which must reach the threshold and, depending on the mode,
 * sets the pressure. A countdown run by OnUpdate spaces the hits out.
 */
#include "colouring/daubery/LxHitCollisions2D.h"

#include "platform/base/Maths.h"

PLATFORM_REGISTER(Daubery::LxHitCollisions2D)

namespace Daubery {

void LxHitCollisions2D::SetRoot(Ref<SceneObject> newRoot) {
    root = std::move(newRoot);
    ClearHitCache();
}

void LxHitCollisions2D::OnUpdate() { cooldown -= The<Clock>().Delta(); }

void LxHitCollisions2D::Bump(const Collision& collision) {
    if (cooldown > 0) return;
    float impact = 0;
    for (const ContactPoint& contact : collision.points)
        impact += contact.impulse / float(Clock::physicsStep);
    if (impact < threshold) return;
    cooldown = delay;
    if (!layers.Has(collision.other.Object().Layer())) return;

    // With the default bounds of 50 and 100, a force of 75 gives 0.5 before the multiplier.
    const float strength = pressureMode == PressureType::Constant
                               ? pressureConstant
                               : InverseLerp(pressureMin, pressureMax, impact);
    const SceneObject& target = root ? *root : Object();
    // Goes from the last contact to the first, so with onlyUseFirstContact it is the last one in
    // the list that paints.
    for (size_t i = collision.points.size(); i-- > 0;) {
        const ContactPoint& contact = collision.points[i];
        hitCache.InvokePoint(target,
                             {.preview = preview,
                              .priority = priority,
                              .pressure = strength * pressureMultiplier,
                              .rotation = Quaternion::Looking({0, 0, 1}, -contact.normal)},
                             contact.point + contact.normal * offset);
        if (onlyUseFirstContact) return;
    }
}

}  // namespace Daubery

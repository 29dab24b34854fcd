/*
 * Listens to the particle system of its object while enabled and turns hits into paint points,
 * filtered first by layer and then by the skip count. The hit's velocity or normal turns the
 * brush, and its distance or speed can set the pressure. Without a particle system it stays idle.
 */
#include "colouring/daubery/LxHitParticles2D.h"

#include "platform/base/Maths.h"

PLATFORM_REGISTER(Daubery::LxHitParticles2D)

namespace Daubery {

void LxHitParticles2D::SetRoot(Ref<SceneObject> newRoot) {
    root = std::move(newRoot);
    ClearHitCache();
}

void LxHitParticles2D::OnEnable() {
    if (const Ref<ParticleSystem> particles = Object().Find<ParticleSystem>())
        HearWhileEnabled(particles->Hit(), &LxHitParticles2D::OnHit);
}

void LxHitParticles2D::OnHit(const ParticleHit& hit) {
    if (!hit.object || !layers.Has(hit.object->Layer())) return;
    if (skip > 0) {
        // With skip at 3 the count passes 0 to 3 over four dropped hits, then the fifth paints and
        // resets it. Hits on excluded layers are not counted.
        if (skipped++ <= skip) return;
        skipped = 0;
    }
    const Vector2 up = rotateTo == RotateType::CollisionNormal ? -hit.normal : hit.velocity;
    hitCache.InvokePoint(root ? *root : Object(),
                         {.preview = preview,
                          .priority = priority,
                          .pressure = PressureOf(hit) * pressureMultiplier,
                          .rotation = Quaternion::Looking({0, 0, 1}, up)},
                         hit.point + hit.normal * offset);
}

float LxHitParticles2D::PressureOf(const ParticleHit& hit) const {
    switch (pressureMode) {
        case PressureType::Constant:
            return pressureConstant;
        case PressureType::Distance:
            return InverseLerp(pressureMin, pressureMax, platform::Distance(Place().Position(), hit.point));
        case PressureType::Speed:
            return InverseLerp(pressureMin, pressureMax, hit.velocity.Length());
    }
    return 0;
}

}  // namespace Daubery

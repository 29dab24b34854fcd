#pragma once

#include "colouring/painting/LxHitCache.h"
#include "platform/drawing/ParticleSystem.h"

namespace Daubery {

using namespace Smearcore;

// Paints where the particles of its object hit something.
class LxHitParticles2D : public Behaviour {
public:
    enum class RotateType { ParticleVelocity, CollisionNormal };
    enum class PressureType { Constant, Distance, Speed };
    BOOST_DESCRIBE_NESTED_ENUM(RotateType, ParticleVelocity, CollisionNormal)
    BOOST_DESCRIBE_NESTED_ENUM(PressureType, Constant, Distance, Speed)

    // The tools that are told stand on its object, or on this one, and below.
    void SetRoot(Ref<SceneObject> newRoot);
    void ClearHitCache() { hitCache.Clear(); }

    void OnEnable() override;

private:
    void OnHit(const ParticleHit& hit);
    float PressureOf(const ParticleHit& hit) const;

    LayerMask layers = LayerMask::All();
    RotateType rotateTo = RotateType::ParticleVelocity;
    float offset = 0;  // units in front of what was hit
    int skip = 0;      // above 0, one hit in so many and two is painted
    bool preview = false;
    int priority = 0;
    PressureType pressureMode = PressureType::Constant;
    float pressureMin = 0;  // the speed or distance that paints with pressure 0
    float pressureMax = 0;  // and with 1
    float pressureConstant = 1;
    float pressureMultiplier = 1;
    Ref<SceneObject> root;

    LxHitCache hitCache;
    int skipped = 0;

    BOOST_DESCRIBE_CLASS(LxHitParticles2D, (Behaviour), (SetRoot), (),
                         (layers, rotateTo, offset, skip, preview, priority, pressureMode, pressureMin,
                          pressureMax, pressureConstant, pressureMultiplier, root))
};

}  // namespace Daubery

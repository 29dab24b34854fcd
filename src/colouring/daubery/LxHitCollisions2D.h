#pragma once

#include "colouring/painting/LxHitCache.h"
#include "platform/objects/Layers.h"
#include "platform/physics/Contacts.h"

namespace Daubery {

using namespace Smearcore;

// Paints where its object bumps into others, the harder the stronger.
class LxHitCollisions2D : public Behaviour, public CollisionListener {
public:
    enum class OrientationType { WorldUp, CameraUp };
    enum class PressureType { Constant, ImpactSpeed };
    BOOST_DESCRIBE_NESTED_ENUM(OrientationType, WorldUp, CameraUp)
    BOOST_DESCRIBE_NESTED_ENUM(PressureType, Constant, ImpactSpeed)

    // The tools that are told stand on its object, or on this one, and below.
    void SetRoot(Ref<SceneObject> newRoot);
    void ClearHitCache() { hitCache.Clear(); }

    void OnUpdate() override;
    void OnCollisionEnter(const Collision& collision) override { Bump(collision); }
    void OnCollisionStay(const Collision& collision) override { Bump(collision); }

private:
    void Bump(const Collision& collision);

    LayerMask layers = LayerMask::All();
    bool onlyUseFirstContact = true;
    float delay = 0;                                         // seconds without paint after a hit
    OrientationType orientation = OrientationType::WorldUp;  // a flat hit looks the same either way
    Ref<Camera> _camera;
    bool preview = false;
    float threshold = 50;  // force; what is weaker paints nothing
    PressureType pressureMode = PressureType::ImpactSpeed;
    float pressureMin = 50;   // force that paints with pressure 0
    float pressureMax = 100;  // and with 1
    float pressureConstant = 1;
    float pressureMultiplier = 1;
    float offset = 0;  // units in front of the contact
    int priority = 0;
    Ref<SceneObject> root;

    LxHitCache hitCache;
    float cooldown = 0;

    BOOST_DESCRIBE_CLASS(LxHitCollisions2D, (Behaviour), (SetRoot), (),
                         (layers, onlyUseFirstContact, delay, orientation, _camera, preview, threshold,
                          pressureMode, pressureMin, pressureMax, pressureConstant, pressureMultiplier,
                          offset, priority, root))
};

}  // namespace Daubery

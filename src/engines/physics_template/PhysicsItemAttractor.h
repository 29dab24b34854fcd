#pragma once

#include "platform/physics/Body.h"
#include "platform/physics/Contacts.h"

namespace Olm_Core::Templates::Physics {

// A hollow: draws what comes in to its middle and lets it come to rest there. One at a time; whatever came in
// the meantime has to come again.
class PhysicsItemAttractor : public Behaviour, public TriggerListener {
public:
    Listeners<SceneObject&> OnAttractionStarted() { return Listeners(started); }
    Listeners<SceneObject&> OnAttractionFinished() { return Listeners(finished); }

    void OnTriggerEnter(Collider& other) override;

private:
    Task<> AttractRigidbody(Ref<Body> body);
    bool Pull(Body& body, Vector2 target) const;  // whether it still has some way to go

    Ref<Transform> _targetPoint;
    float _attractionDuration = 2;   // seconds at most
    float _attractionStrength = 10;  // units a second, from far away
    float _damping = 0.95f;          // of the sideways speed, at each physics step
    bool _disableGravityWhileAttracting = false;
    bool _hugGround = true;         // what bounces comes down
    float _groundedYVelocity = -2;  // units a second
    float _yVelocityLerpSpeed = 5;  // a second
    LayerMask _groundLayerMask;     // for authors
    float _stopDistanceThreshold = 0.05f;

    bool _isAttracting = false;
    Signal<SceneObject&> started;
    Signal<SceneObject&> finished;

    BOOST_DESCRIBE_CLASS(PhysicsItemAttractor, (Behaviour), (), (),
                         (_targetPoint, _attractionDuration, _attractionStrength, _damping,
                          _disableGravityWhileAttracting, _hugGround, _groundedYVelocity, _yVelocityLerpSpeed,
                          _groundLayerMask, _stopDistanceThreshold))
};

}  // namespace Olm_Core::Templates::Physics

/*
 * Steers a body that enters the trigger toward the target point, step by step, then stops it and
 * reports it. The flag _isAttracting turns away other bodies until the run ends by arrival, by
 * timeout or because one side is gone. The condition at the end listens for the finished signal
 * and remembers that an item was among the bodies.
 */
#include "engines/physics_template/PhysicsItemAttractor.h"

#include "activity_framework/base/Condition.h"
#include "engines/physics_template/PhysicsItem.h"
#include "platform/base/Maths.h"

namespace Olm_Core::Templates::Physics {

static constexpr auto stepSeconds = float(Clock::physicsStep);

static float Share(float value) { return std::clamp(value, 0.0f, 1.0f); }

void PhysicsItemAttractor::OnTriggerEnter(Collider& other) {
    if (const auto body = other.FindBody(); body && !_isAttracting) Detach(AttractRigidbody(body));
}

// It ends properly, whoever of the two is destroyed on the way.
Task<> PhysicsItemAttractor::AttractRigidbody(Ref<Body> body) {
    _isAttracting = true;
    started.Raise(body->Object());
    const Vector2 target = _targetPoint->Position().XY();
    // Remembered before it is set to 0, so that the body gets its own value back afterwards.
    const float gravity = body->GravityScale();
    if (_disableGravityWhileAttracting) body->SetGravityScale(0);

    for (float elapsed = 0; elapsed < _attractionDuration && IsAlive() && body; elapsed += stepSeconds) {
        if (!Pull(*body, target)) break;
        co_await NextPhysicsStep();
    }

    // Cleared ahead of the early return and the finished signal, so the attractor is free again
    // even if the body was destroyed.
    _isAttracting = false;
    if (!body) co_return;
    body->SetVelocity({});
    body->SetSpin(0);  // else a wheel rolls on
    if (_disableGravityWhileAttracting) body->SetGravityScale(gravity);
    finished.Raise(body->Object());
}

bool PhysicsItemAttractor::Pull(Body& body, Vector2 target) const {
    const Vector2 way = target - body.Place().Position().XY();
    const float distance = way.Length();
    if (distance <= _stopDistanceThreshold) return false;
    Vector2 velocity = body.Velocity();
    // Only a body at rest or rising is drawn toward the grounded speed; one already falling keeps
    // its own. Height is not steered to the target.
    if (_hugGround && velocity.y >= 0)
        velocity.y = Lerp(velocity.y, _groundedYVelocity, Share(stepSeconds * _yVelocityLerpSpeed));
    // Slows down on approach: with strength 10 and duration 2, a target 1 unit straight to the
    // side asks for 5 units a second, and one 2 or more away for 10.
    const float wanted = way.Normalised().x * _attractionStrength * Share(distance / _attractionDuration);
    velocity.x = Lerp(velocity.x, wanted, Share(stepSeconds * _attractionStrength)) * _damping;
    body.SetVelocity(velocity);
    return true;
}

// One of the activity's toys has come to rest there.
class PhysicsItemAttractedCondition : public Base::Conditions::Condition {
    void OnWake() override {
        Hear(_attractor->OnAttractionFinished(), [this](const SceneObject& object) {
            // Stays met once set, until Reset; bodies without a PhysicsItem do not count.
            if (object.Find<PhysicsItem>()) _isMet = true;
        });
    }

    bool IsMet() override { return _isMet; }
    void Reset() override { _isMet = false; }

    Ref<PhysicsItemAttractor> _attractor;
    bool _isMet = false;

    BOOST_DESCRIBE_CLASS(PhysicsItemAttractedCondition, (Base::Conditions::Condition), (), (), (_attractor))
};

PLATFORM_REGISTER(PhysicsItemAttractor, PhysicsItemAttractedCondition)

}  // namespace Olm_Core::Templates::Physics

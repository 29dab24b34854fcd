#pragma once

#include <optional>
#include <vector>

#include "platform/base/Vectors.h"
#include "platform/objects/Component.h"

class b2Body;

namespace platform {

class Physics;

// Lets its object, with all colliders on and below it, take part in physics as one piece. What is written to
// the transform counts from the next step or query on; each step writes it where it has moved the body.
class Body : public Component {
public:
    // Dynamic ones fall and are pushed; kinematic ones only follow their velocity and their transform; static
    // ones stand still.
    enum class Type { Dynamic, Kinematic, Static };
    BOOST_DESCRIBE_NESTED_ENUM(Type, Dynamic, Kinematic, Static)

    // What of its place is held fast.
    struct Freeze {
        bool x = false;
        bool y = false;
        bool rotation = false;

        friend bool operator==(Freeze, Freeze) = default;
        BOOST_DESCRIBE_CLASS(Freeze, (), (x, y, rotation), (), ())
    };

    Type GetType() const { return type; }
    void SetType(Type newType);
    bool IsSimulated() const { return simulated; }
    void SetSimulated(bool on);  // off: nothing moves, meets or finds it
    Freeze Frozen() const { return frozen; }
    void SetFrozen(Freeze axes);

    float Mass() const { return mass; }
    void SetMass(float newMass);
    float LinearDamping() const { return linearDamping; }
    void SetLinearDamping(float damping);
    float AngularDamping() const { return angularDamping; }
    void SetAngularDamping(float damping);
    float GravityScale() const { return gravityScale; }
    void SetGravityScale(float scale);

    Vector2 Velocity() const { return velocity; }  // units a second
    void SetVelocity(Vector2 newVelocity);
    float Spin() const { return spin; }  // degrees a second, positive to the left
    void SetSpin(float newSpin);

    // For the next step; to push on, do it at every step. Only dynamic bodies give way.
    void AddForce(Vector2 force);
    void AddTorque(float torque);

    // Whether one of its colliders does.
    bool Contains(Vector2 point) const;

protected:
    void EnterService() override;
    void LeaveService() override;

private:
    friend class Collider;
    friend class Physics;
    friend class WheelJoint;

    void Apply();
    std::vector<uint64_t> ColliderNumbers() const;
    void Refresh();
    void Weigh();
    void Hold();      // before a step
    void TakeMove();  // behind it, parents first

    Type type = Type::Dynamic;
    bool simulated = true;
    Freeze frozen;
    float mass = 1;
    float linearDamping = 0;
    float angularDamping = 0.05f;
    float gravityScale = 1;
    Vector2 velocity;
    float spin = 0;

    b2Body* box = nullptr;  // while in service
    bool isWeightStale = true;
    std::optional<Matrix> placed;  // the transform that it stands for
    Quaternion unturned;           // its rotation, less the angle that physics knows
    Vector2 heldPosition;          // before the step
    float heldAngle = 0;
    size_t depth = 0;  // in the hierarchy

    BOOST_DESCRIBE_CLASS(Body, (Component), (SetType, SetSimulated, SetVelocity, SetSpin, SetGravityScale),
                         (),
                         (type, simulated, frozen, mass, linearDamping, angularDamping, gravityScale,
                          velocity, spin))
};

}  // namespace platform

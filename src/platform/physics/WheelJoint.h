#pragma once

#include <optional>

#include "platform/physics/Body.h"

class b2WheelJoint;

namespace platform {

// Hangs a wheel under a vehicle, on a spring along the vehicle's own height, and can turn it. It stands on
// the wheel, or below it; the vehicle is the next body above the wheel unless another one is named. The
// wheel's hub springs about the place where it stood when the two first met.
class WheelJoint : public Component {
public:
    // Degrees a second; negative ones roll to the right.
    float MotorSpeed() const { return motorSpeed; }
    void SetMotorSpeed(float speed);
    bool IsMotorOn() const { return motorOn; }
    void SetMotorOn(bool on);

    Vector2 Anchor() const { return anchor; }
    float Frequency() const { return frequency; }

protected:
    void EnterService() override;
    void LeaveService() override;

private:
    friend class BoxWorld;
    friend class Physics;

    void Refresh(Physics& physics);
    void Apply();

    Ref<Body> vehicle;
    Vector2 anchor;        // the hub, in the space of this object
    float frequency = 4;   // of the spring, swings a second
    float damping = 0.7f;  // 0 swings for ever, 1 not at all
    float motorSpeed = 0;
    bool motorOn = false;
    float maxTorque = 1000;

    b2WheelJoint* joint = nullptr;
    std::optional<Vector3> hub;  // at rest, in the space of the vehicle

    BOOST_DESCRIBE_CLASS(WheelJoint, (Component), (SetMotorSpeed, SetMotorOn), (),
                         (vehicle, anchor, frequency, damping, motorSpeed, motorOn, maxTorque))
};

}  // namespace platform

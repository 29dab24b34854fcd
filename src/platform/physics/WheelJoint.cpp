/*
 * Keeps one Box2D wheel joint between two bodies in step with the component's fields. Entering
 * service only lists the component in Physics and marks that as stale; Refresh makes the joint
 * once both bodies have their boxes, and Apply passes spring and motor on to it. The setters may
 * be called at any time, as Apply does nothing without a joint and Refresh ends by calling it.
 */
#include "platform/physics/WheelJoint.h"

#include "platform/description/Register.h"
#include "platform/objects/SceneObject.h"
#include "platform/physics/BoxWorld.h"
#include "platform/physics/Physics.h"
#include "platform/runtime/Runtime.h"

PLATFORM_REGISTER(platform::WheelJoint)

namespace platform {

void WheelJoint::SetMotorSpeed(float speed) {
    motorSpeed = speed;
    Apply();
}

void WheelJoint::SetMotorOn(bool on) {
    motorOn = on;
    Apply();
}

void WheelJoint::EnterService() {
    The<Physics>().joints.push_back(this);
    The<Physics>().isStale = true;
}

void WheelJoint::LeaveService() {
    std::erase(The<Physics>().joints, this);
    // Emptied as well as destroyed, because Refresh makes a joint only where there is none.
    if (joint) The<Physics>().box->world.DestroyJoint(std::exchange(joint, nullptr));
}

void WheelJoint::Refresh(Physics& physics) {
    if (joint) return;
    const Ref<Body> wheel = Object().FindAbove<Body>();
    const SceneObject* const above = wheel ? wheel->Object().Parent() : nullptr;
    const Ref<Body> carrier = vehicle || !above ? vehicle : above->FindAbove<Body>();
    if (!carrier || !carrier->box || !wheel || !wheel->box || carrier == wheel) return;

    const Vector3 centre = Place().PointToWorld(anchor);
    // Kept from the first time on, so a joint made again later springs about the same place of the
    // carrier, wherever the wheel is by then.
    if (!hub) hub = carrier->Place().PointToLocal(centre);
    b2WheelJointDef plan;
    plan.userData.pointer = reinterpret_cast<uintptr_t>(this);
    plan.bodyA = carrier->box;
    plan.bodyB = wheel->box;
    plan.localAnchorA = carrier->box->GetLocalPoint(ToBox(carrier->Place().PointToWorld(*hub).XY()));
    plan.localAnchorB = wheel->box->GetLocalPoint(ToBox(centre.XY()));
    plan.localAxisA = {0, 1};
    joint = static_cast<b2WheelJoint*>(physics.box->world.CreateJoint(&plan));
    Apply();
}

void WheelJoint::Apply() {
    if (!joint) return;
    float stiffness = 0, drag = 0;
    // Box2D works out stiffness from the masses of both bodies, so this needs a joint that already
    // has them.
    b2LinearStiffness(stiffness, drag, frequency, damping, joint->GetBodyA(), joint->GetBodyB());
    joint->SetStiffness(stiffness);
    joint->SetDamping(drag);
    joint->SetMaxMotorTorque(maxTorque);
    joint->SetMotorSpeed(motorSpeed * radiansPerDegree);
    joint->EnableMotor(motorOn);
}

}  // namespace platform

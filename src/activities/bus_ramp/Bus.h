#pragma once

#include "activities/bus_ramp/WheelShape.h"
#include "platform/drawing/Camera.h"
#include "platform/physics/Body.h"
#include "platform/physics/Collider.h"
#include "platform/physics/WheelJoint.h"
#include "presentation/input/InputReader.h"

namespace Varrow::Tindle::BusRamp {

// Has a child for every shape, with its name, and shows one of them or none.
class BusWheel : public Behaviour {
public:
    void SetShape(WheelShape shape);

private:
    BOOST_DESCRIBE_CLASS(BusWheel, (Behaviour), (), (), ())
};

// Is held where it stands, or rolls on its own wheels.
class Bus : public Behaviour {
public:
    Listeners<> BusPressed() { return Listeners(busPressed); }  // only when it has wheels

    WheelShape CurrentWheels() const { return currentWheels; }
    void SetWheels(WheelShape shape);

    void LaunchBus(float velocity);  // units a second to the right
    void Stop();

    // Back at its start, without wheels.
    void Reset(bool invokeResetEvent);

    void OnBusPress();

    void OnWake() override;
    void OnEnable() override { HearWhileEnabled(inputReader->Pressed(), &Bus::OnPressed); }

private:
    void OnPressed(const Fenn::Input::Gestures::SwipeInput& press);
    void TurnWheels(float speed);

    float roundWheelSpeed = 500;  // degrees a second
    float polygonWheelSpeed = 200;
    SceneEvent<> onBusReset;
    Service<Fenn::Input::InputReader> inputReader;

    WheelShape currentWheels = WheelShape::None;
    std::vector<Ref<BusWheel>> busWheels;
    std::vector<Ref<WheelJoint>> wheelJoints;
    std::vector<Ref<Body>> bodies;  // the bus itself, and its wheels
    Ref<Collider> busCollider;
    Ref<Camera> mainCamera;
    Vector3 startPosition;
    std::vector<Vector3> wheelPositions;  // in the bus
    Signal<> busPressed;

    BOOST_DESCRIBE_CLASS(Bus, (Behaviour), (OnBusPress, Reset), (),
                         (roundWheelSpeed, polygonWheelSpeed, onBusReset, inputReader))
};

}  // namespace Varrow::Tindle::BusRamp

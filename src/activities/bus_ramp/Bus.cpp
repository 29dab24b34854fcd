#include "activities/bus_ramp/Bus.h"

#include <boost/describe/enum_to_string.hpp>

PLATFORM_REGISTER(Varrow::Tindle::BusRamp::BusWheel)
PLATFORM_REGISTER(Varrow::Tindle::BusRamp::Bus)

namespace Varrow::Tindle::BusRamp {

void BusWheel::SetShape(WheelShape shape) {
    for (const auto& child : Object().Children()) child->SetActive(false);
    Place().SetLocalRotation({});
    if (shape == WheelShape::None) return;
    const char* const name = boost::describe::enum_to_string(shape, "");
    if (const auto shown = Object().FindChild(name))
        shown->SetActive(true);
    else
        Log::Warning(fmt::format("Unexpected shape {}", int(shape)));
}

void Bus::OnWake() {
    bodies = Object().FindAllBelow<Body>();
    busCollider = Object().Find<Collider>();
    busWheels = Object().FindAllBelow<BusWheel>();
    wheelJoints = Object().FindAllBelow<WheelJoint>();
    mainCamera = Camera::Main();
    startPosition = Place().Position();
    for (const auto& wheel : busWheels) wheelPositions.push_back(wheel->Place().LocalPosition());
    Reset(false);
}

void Bus::OnPressed(const Fenn::Input::Gestures::SwipeInput& press) {
    if (busCollider->Contains(mainCamera->ScreenToWorld(press.EndPosition).XY())) OnBusPress();
}

void Bus::OnBusPress() {
    if (currentWheels != WheelShape::None) busPressed.Raise();
}

void Bus::SetWheels(WheelShape shape) {
    currentWheels = shape;
    for (const auto& wheel : busWheels) wheel->SetShape(shape);
}

void Bus::TurnWheels(float speed) {
    for (const auto& joint : wheelJoints) {
        joint->SetMotorSpeed(-speed);
        joint->SetMotorOn(true);
    }
}

void Bus::LaunchBus(float velocity) {
    bodies.front()->SetType(Body::Type::Dynamic);
    bodies.front()->SetVelocity({velocity, 0});
    TurnWheels(IsRound(currentWheels) ? roundWheelSpeed : polygonWheelSpeed);
}

void Bus::Stop() {
    bodies.front()->SetType(Body::Type::Kinematic);
    for (const auto& body : bodies) {
        body->SetVelocity({});
        body->SetSpin(0);
    }
    TurnWheels(0);
}

void Bus::Reset(bool invokeResetEvent) {
    if (invokeResetEvent) onBusReset.Raise();
    Stop();
    Place().SetRotation({});
    Place().SetPosition(startPosition);
    for (size_t i = 0; i < busWheels.size(); ++i) busWheels[i]->Place().SetLocalPosition(wheelPositions[i]);
    SetWheels(WheelShape::None);
}

}  // namespace Varrow::Tindle::BusRamp

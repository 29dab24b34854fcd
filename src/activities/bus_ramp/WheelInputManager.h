#pragma once

#include "activities/bus_ramp/WheelShape.h"
#include "platform/drawing/Camera.h"
#include "platform/physics/Collider.h"
#include "presentation/input/InputReader.h"

namespace Varrow::Tindle::BusRamp {

// A wheel that lies on the table.
class WheelChoice : public Behaviour {
public:
    WheelShape Shape() const { return wheelShape; }
    const Ref<Collider>& WheelCollider() const { return collider; }

    void OnWake() override { collider = Object().FindBelow<Collider>(Inactive::Included); }

private:
    WheelShape wheelShape = WheelShape::None;
    Ref<Collider> collider;

    BOOST_DESCRIBE_CLASS(WheelChoice, (Behaviour), (), (), (wheelShape))
};

// Lets a finger carry a wheel to the bus, or a tap pick it up and the next one send it there. Elsewhere it
// flies home.
class WheelInputManager : public Behaviour {
public:
    Listeners<WheelShape> WheelSelected() { return Listeners(wheelSelected); }
    Listeners<> WheelReleased() { return Listeners(wheelReleased); }
    Listeners<WheelShape> WheelsPicked() { return Listeners(wheelsPicked); }  // it was dropped on the bus

    void OnWake() override { mainCamera = Camera::Main(); }
    void OnEnable() override;
    void OnUpdate() override;

private:
    using TapInput = Fenn::Input::Gestures::TapInput;
    using SwipeInput = Fenn::Input::Gestures::SwipeInput;

    void OnTapped(const TapInput& tap);
    void OnDragged(const SwipeInput& swipe);
    void OnReleased(const SwipeInput& swipe);

    Ref<WheelChoice> FindWheelAt(Vector2 screen) const;
    void Select(Ref<WheelChoice> wheel);
    void PlaceAt(Vector2 screen);
    void DropAt(Vector2 screen);
    void LetGo();

    std::vector<Ref<WheelChoice>> wheels;
    Ref<Collider> wheelDropCollider;
    Service<Fenn::Input::InputReader> inputReader;

    Ref<Camera> mainCamera;
    Ref<WheelChoice> selectedWheel;
    float wheelSelectionScale = 0;  // phase of its wobble
    Signal<WheelShape> wheelSelected, wheelsPicked;
    Signal<> wheelReleased;

    BOOST_DESCRIBE_CLASS(WheelInputManager, (Behaviour), (), (), (wheels, wheelDropCollider, inputReader))
};

}  // namespace Varrow::Tindle::BusRamp

#pragma once

#include "activities/bus_ramp/WheelInputManager.h"
#include "platform/motion/Tween.h"

namespace Varrow::Tindle::BusRamp {

// Lays three wheels on the table, and lets them pulse when the child hesitates.
class WheelChoices : public Behaviour {
public:
    void Show();  // one of them rolls well
    void Hide();

    void OnWake() override;
    void OnUpdate() override;

private:
    static constexpr float pulseTimeout = 5;  // seconds

    void OnWheelSelected(WheelShape shape);
    void OnWheelReleased();
    void ResetInteraction();
    void StartPulse();
    std::array<Transform*, 3> Anchors() const { return {&*leftAnchor, &*middleAnchor, &*rightAnchor}; }

    Ref<Transform> leftAnchor;
    Ref<Transform> middleAnchor;
    Ref<Transform> rightAnchor;
    Ref<WheelInputManager> wheelInput;

    std::vector<Ref<WheelChoice>> wheelChoices;  // one for each shape
    bool visible = false;
    bool wheelSelected = false;
    float timeTillPulse = pulseTimeout;
    Tween pulseSequence;

    BOOST_DESCRIBE_CLASS(WheelChoices, (Behaviour), (), (),
                         (leftAnchor, middleAnchor, rightAnchor, wheelInput))
};

}  // namespace Varrow::Tindle::BusRamp

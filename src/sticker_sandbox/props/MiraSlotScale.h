/*
 * Holds the settings of a slot's pulse, its running tween and the scale to return to.
 */
#pragma once

#include "platform/motion/Tween.h"
#include "presentation/widgets/TraySlot.h"

namespace Fenn::Sandbox::Slots {

// Pulses while its slot is selected or dragged.
class MiraSlotScale : public Behaviour, public Tray::ITraySlotEffect {
public:
    std::vector<Tray::TraySlotEffectType> AppliedOn() const override { return appliedOn; }
    void Activate() override;
    void Deactivate() override;

    // Read at wake and not in Activate, where the object might already be off its resting size.
    void OnWake() override { originalScale = Place().LocalScale().XY(); }

private:
    // A target, not a factor: an object at 0.5 swings between 0.5 and 1.2.
    float maxScale = 1.2f;
    float scaleTime = 0.3f;  // seconds
    Ease scaleEase = Ease::OutSine;
    std::vector<Tray::TraySlotEffectType> appliedOn;
    Tween scaleTween;
    Vector2 originalScale;

    BOOST_DESCRIBE_CLASS(MiraSlotScale, (Behaviour), (), (), (maxScale, scaleTime, scaleEase, appliedOn))
};

}  // namespace Fenn::Sandbox::Slots

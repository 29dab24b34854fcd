#pragma once

#include "platform/motion/Tween.h"

namespace Fenn::Sandbox::Interactables {

// Trembles where it stands.
class ShakeObject : public Behaviour {
public:
    void Shake();
    void ResetObject();

    void OnWake() override { originalPosition = Place().LocalPosition().XY(); }

private:
    Vector3 shakeStrength;    // units
    float shakeDuration = 1;  // seconds
    int vibrato = 0;          // swings a second
    float randomness = 0;     // 0 to 180 degrees
    bool snapping = false;    // by whole units only
    bool fadeOut = true;
    Vector2 originalPosition;
    Tween shakeTween;

    BOOST_DESCRIBE_CLASS(ShakeObject, (Behaviour), (Shake, ResetObject), (),
                         (shakeStrength, shakeDuration, vibrato, randomness, snapping, fadeOut))
};

}  // namespace Fenn::Sandbox::Interactables

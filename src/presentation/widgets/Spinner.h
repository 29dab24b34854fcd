#pragma once

#include "platform/motion/Tween.h"
#include "platform/objects/Behaviour.h"

namespace Fenn::UI {

// Turns something round and round while it is shown.
class Spinner : public Behaviour {
public:
    void Show();
    void Hide();

    void OnEnable() override;
    void OnDisable() override;

private:
    float duration = 1;  // seconds for a full turn
    Ease ease = Ease::Linear;
    Vector3 axis;
    Ref<Transform> targetTransform;
    Tween tween;

    BOOST_DESCRIBE_CLASS(Spinner, (Behaviour), (Show, Hide), (), (duration, ease, axis, targetTransform))
};

}  // namespace Fenn::UI

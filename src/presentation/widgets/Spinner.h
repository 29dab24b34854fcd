#pragma once

#include "platform/motion/Tween.h"
#include "platform/objects/Behaviour.h"

namespace Fenn::UI {

// Turns something round and round while it is shown.
class Spinner : public platform::Behaviour {
public:
    void Show();
    void Hide();

    void OnEnable() override;
    void OnDisable() override;

private:
    float duration = 1;  // seconds for a full turn
    platform::Ease ease = platform::Ease::Linear;
    platform::Vector3 axis;
    platform::Ref<platform::Transform> targetTransform;
    platform::Tween tween;

    BOOST_DESCRIBE_CLASS(Spinner, (platform::Behaviour), (Show, Hide), (),
                         (duration, ease, axis, targetTransform))
};

}  // namespace Fenn::UI

#pragma once

#include "platform/motion/Tween.h"
#include "presentation/windows/Window.h"

namespace Varrow::Tindle::Windows {

// Something turns round and round while the app is busy.
class SpinnerWindow : public Olm_Core::UI::Window {
protected:
    Task<> Closing(CancellationToken cancellation) override;
    Task<> Showing(CancellationToken cancellation) override;

private:
    float duration = 1;  // seconds a turn
    Vector3 axis = {0, 0, -1};
    Ref<Transform> targetTransform;
    Tween tween;

    BOOST_DESCRIBE_CLASS(SpinnerWindow, (Window), (), (), (duration, axis, targetTransform))
};

}  // namespace Varrow::Tindle::Windows

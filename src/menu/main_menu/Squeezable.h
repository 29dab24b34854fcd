#pragma once

#include "platform/motion/Tween.h"
#include "platform/ui/PointerEvents.h"

namespace Varrow::Tindle::UI::MainMenu {

// Gives way under the finger, and springs back when it is lifted.
class Squeezable : public Behaviour, public IPointerDown, public IPointerUp {
public:
    void OnPointerDown(PointerEvent&) override { SqueezeTo(_pressedSize, {.seconds = 0.08f}); }
    void OnPointerUp(PointerEvent&) override {
        SqueezeTo(1, {.seconds = 0.45f, .ease = Ease::OutElastic, .elasticity = {.period = 0.5f}});
    }
    void OnDisable() override;

private:
    void SqueezeTo(float size, const TweenPlan& plan);

    Ref<Transform> _squeezed;  // else its own object
    float _pressedSize = 0.9f;
    Tween _tween;

    BOOST_DESCRIBE_CLASS(Squeezable, (Behaviour), (), (), (_squeezed, _pressedSize))
};

}  // namespace Varrow::Tindle::UI::MainMenu

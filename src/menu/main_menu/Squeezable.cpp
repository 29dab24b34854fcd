#include "menu/main_menu/Squeezable.h"

PLATFORM_REGISTER(Varrow::Tindle::UI::MainMenu::Squeezable)

namespace Varrow::Tindle::UI::MainMenu {

void Squeezable::SqueezeTo(float size, const TweenPlan& plan) {
    _tween.Kill();
    _tween = ScaleTo(_squeezed ? *_squeezed : Place(), {size, size, 1}, plan);
}

void Squeezable::OnDisable() {
    _tween.Kill();
    (_squeezed ? *_squeezed : Place()).SetLocalScale({1, 1, 1});
}

}  // namespace Varrow::Tindle::UI::MainMenu

#include "presentation/widgets/TrayScroll.h"

#include <algorithm>

#include "platform/description/Register.h"

PLATFORM_REGISTER(Fenn::Tray::TrayScroll)

namespace Fenn::Tray {

void TrayScroll::OnEnable() {
    if (leftButton) HearWhileEnabled(leftButton->Clicked(), &TrayScroll::NavigateLeft);
    if (rightButton) HearWhileEnabled(rightButton->Clicked(), &TrayScroll::NavigateRight);
}

void TrayScroll::Move(int direction) {
    ScrollView& view = *scrollRect;
    const auto position = [&view] { return view.NormalisedPosition().x; };
    const float target = std::clamp(position() + buttonMoveDistance * float(direction), 0.0f, 1.0f);
    moveTween = TweenValue(view, position, target,
                           [&view](float x) { view.SetNormalisedPosition({x, view.NormalisedPosition().y}); },
                           {.seconds = moveTime, .ease = moveEase});
}

void TrayScroll::OnBeginDrag(PointerEvent&) {
    if (scrollRect->IsHorizontal()) moveTween.Kill();
}

void TrayScroll::OnPointerExit(PointerEvent&) {
    if (inputReader && !inputReader->UIPressed()) Lock();
}

}  // namespace Fenn::Tray

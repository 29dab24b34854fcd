/*
 * Scrolls the palette and keeps isScrolling true from the first movement until it has come to
 * rest, while drags outside the input area are ignored.
 */
#include "colouring/activity/ColoringScrollRect.h"

PLATFORM_REGISTER(Activities::Coloring::ColoringScrollRect)

namespace Activities::Coloring {

void ColoringScrollRect::OnStart() {
    Hear(ValueChanged(), [this](Vector2) { OnValueChanged(); });
    for (const Ref<ColorButton>& button : colorButtons) button->Init(this);
}

void ColoringScrollRect::OnValueChanged() {
    // Only the first change starts a wait; later ones find the flag set, so one wait runs at a
    // time.
    if (!std::exchange(isScrolling, true)) Detach(WaitForRest());
}

Task<> ColoringScrollRect::WaitForRest() {
    // Gives the movement time to gather speed before the speed is tested.
    co_await DelayMilliseconds(100, Lifetime());
    while (Velocity().SquaredLength() > 0.1f) co_await NextFrame(Lifetime());
    isScrolling = false;
}

bool ColoringScrollRect::IsInsideInputArea(Vector2 screenPosition) const {
    return !InputArea || InputArea->Contains(screenPosition);
}

void ColoringScrollRect::OnBeginDrag(PointerEvent& event) {
    if (IsInsideInputArea(event.position)) ScrollView::OnBeginDrag(event);
}

void ColoringScrollRect::OnDrag(PointerEvent& event) {
    if (IsInsideInputArea(event.position)) ScrollView::OnDrag(event);
}

}  // namespace Activities::Coloring

/*
 * Shows a colour of the palette and makes it the chosen one when it is touched or set as default.
 * DoSelect records the choice, changes the look and then tells the scene through ColorButtonAction
 * and code through its own signal.
 */
#include "colouring/activity/ColorButton.h"

#include "colouring/activity/ColoringScrollRect.h"

PLATFORM_REGISTER(Daubery::ColoringBook::ColorButton)
PLATFORM_REGISTER(Daubery::ColoringBook::ColorButtonAction)

namespace Daubery::ColoringBook {

void ColorButton::OnWake() { _bounceScalerAnimator = Object().Find<BounceScalerAnimator>(); }

void ColorButton::OnStart() {
    UpdateColor();
    if (selectedState) selectedState->SetColour({});
    // Comes last, so the colour is already shown when listeners hear of it.
    if (selectByDefault) DoSelect();
}

void ColorButton::Init(Ref<ColoringScrollRect> coloringScrollRect) {
    _coloringScrollRect = std::move(coloringScrollRect);
}

void ColorButton::SetColor(const Colour& newColor) {
    color = newColor;
    UpdateColor();
}

void ColorButton::SetDefaultSprite(std::shared_ptr<Sprite> sprite) {
    defaultSprite = std::move(sprite);
    UpdateSprite();
}

void ColorButton::UpdateColor() {
    // Shown opaque whatever the alpha; color itself keeps its alpha and is what listeners get.
    if (colorVisual) colorVisual->SetColour(color.WithAlpha(1));
}

void ColorButton::UpdateSprite() {
    if (colorVisual) colorVisual->SetSprite(CurrentColorButton() == this ? pickedSprite : defaultSprite);
}

void ColorButton::DoSelect() {
    if (_coloringScrollRect && _coloringScrollRect->IsScrolling()) return;
    // Set before anyone is told, so a listener that asks for CurrentColorButton gets this button.
    The<Choice>().button = this;
    SetSelectionState(true);
    ColorButtonAction::Tell(color);
    chosen.Raise(color);
}

void ColorButton::SetSelectionState(bool isSelected) {
    if (selectedState) selectedState->Object().SetActive(isSelected);
    // The animator is optional: without one, only the mark changes.
    if (!_bounceScalerAnimator) return;
    isSelected ? _bounceScalerAnimator->DoScale() : _bounceScalerAnimator->Revert();
}

void ColorButtonAction::Tell(const Colour& colour) {
    The<Smearcore::LxInstances<ColorButtonAction>>().ForEach(
        [&](ColorButtonAction& action) { action.onNewColor.Raise(colour); });
}

}  // namespace Daubery::ColoringBook

/*
 * Lets a press, or the default at start, choose a tool. The choice is shared by the tool buttons,
 * and the chosen one switches on its tool's object, shows itself as selected and tells its
 * listeners the type. On each update the colour goes to the button's picture and the tool, taken
 * from the palette where that is asked for.
 */
#include "colouring/activity/ToolButton.h"

#include "colouring/activity/ColorButton.h"

PLATFORM_REGISTER(Daubery::ColoringBook::ToolButton)

namespace Daubery::ColoringBook {

Ref<LxHitScreen2D> ToolButton::HitHandler() const {
    return toolRoot ? toolRoot->Find<LxHitScreen2D>() : Ref<LxHitScreen2D>();
}

void ToolButton::SetPaintingAreaInstance(const Ref<SpriteRenderer>& paintableArea) {
    if (const Ref<LxHitScreen2D> source = HitHandler()) source->SetPaintingAreaInstance(paintableArea);
}

void ToolButton::OnStart() {
    if (selectByDefault) DoSelect();
}

void ToolButton::DoSelect() {
    Ref<ToolButton>& current = The<Choice>().button;
    if (current == this) return;
    current = this;
    if (toolRoot) toolRoot->SetActive(true);
    SetShapeScaleWithAnim(true);
    // Raised last, so listeners find the tool already switched on; without a tool there is no type
    // to report.
    if (colorTool) selected.Raise(Type());
}

void ToolButton::Deselect() {
    if (toolRoot) toolRoot->SetActive(false);
    SetShapeScaleWithAnim(false);
}

void ToolButton::SetShapeScaleWithAnim(bool isSelected) {
    if (selectedState) selectedState->SetActive(isSelected);
    if (!_bounceScalerAnimator) return;
    isSelected ? _bounceScalerAnimator->DoScale() : _bounceScalerAnimator->Revert();
}

void ToolButton::OnUpdate() {
    const Ref<ColorButton> chosen = ColorButton::CurrentColorButton();
    // Overrides what SetColor gave as soon as a palette button is chosen; before that the old
    // colour stays.
    if (useColorButtonColor && chosen) color = chosen->Color();
    UpdateColor();
}

void ToolButton::UpdateColor() {
    // Both get the colour fully opaque, while `color` keeps its own alpha.
    if (colorVisual) colorVisual->SetColour(color.WithAlpha(1));
    if (colorTool) colorTool->SetColor(color.WithAlpha(1));
}

}  // namespace Daubery::ColoringBook

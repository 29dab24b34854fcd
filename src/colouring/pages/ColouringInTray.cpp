#include "colouring/pages/ColouringInTray.h"

PLATFORM_REGISTER(Varrow::Tindle::ColouringButton)
PLATFORM_REGISTER(Varrow::Tindle::Colouring::ColourSwatch)
PLATFORM_REGISTER(Varrow::Tindle::Colouring::ColouringInTray)

namespace Varrow::Tindle::Colouring {

void ColouringInTray::OnStart() {
    const std::vector<Colour>& colours = colourSwatch->Colours();
    colouringManager->SetColours(colours);
    for (const Colour& colour : colours) AddButton(colour);
}

void ColouringInTray::AddButton(const Colour& colour) {
    const Ref<Button> button =
        The<World>().Copy(buttonTemplate->Root(), {.parent = &Object()})->Find<Button>();
    button->Object().FindBelow<Image>()->SetColour(colour);
    Hear(button->Clicked(), [this, button, colour] { PickColour(button, colour); });

    if (selectedButton) return;
    originalScale = button->Place().LocalScale().x;
    targetScale = originalScale + originalScale / selectedScale;
    SelectButton(button);
    colouringManager->Filler()->SetFillColor(colour);
}

void ColouringInTray::PickColour(const Ref<Button>& button, const Colour& colour) {
    if (selectedButton) DeSelectButton(selectedButton);
    SelectButton(button);
    colouringManager->SetFillColour(colour);
    colourPicked.Raise(colour);
}

void ColouringInTray::SelectButton(const Ref<Button>& button) {
    selectedButton = button;
    AnimateButtonScaling(button, targetScale);
    button->Object().Find<ColouringButton>()->Select();
}

void ColouringInTray::DeSelectButton(const Ref<Button>& button) {
    AnimateButtonScaling(button, originalScale);
    button->Object().Find<ColouringButton>()->DeSelect();
}

void ColouringInTray::AnimateButtonScaling(const Ref<Button>& button, float scale) {
    KillTweens(button->Place());
    ScaleTo(button->Place(), {scale, scale, scale}, {.seconds = animationDuration, .curve = animationCurve});
}

}  // namespace Varrow::Tindle::Colouring

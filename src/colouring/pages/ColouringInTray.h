#pragma once

#include "colouring/pages/ColouringInManager.h"
#include "platform/scenes/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"

namespace Varrow::Tindle {

// A pot of the palette.
class ColouringButton : public Behaviour {
public:
    void Select() { borderImage->SetColour(borderImageHighlightColor); }
    void DeSelect() { borderImage->SetColour({}); }

private:
    Ref<Image> borderImage;
    Colour borderImageHighlightColor;

    BOOST_DESCRIBE_CLASS(ColouringButton, (Behaviour), (), (), (borderImage, borderImageHighlightColor))
};

namespace Colouring {

class ColourSwatch : public DataAsset {
public:
    const std::vector<Colour>& Colours() const { return colours; }

private:
    std::vector<Colour> colours;

    BOOST_DESCRIBE_CLASS(ColourSwatch, (DataAsset), (), (), (colours))
};

// The palette: a button for each colour, of which one is selected and larger.
class ColouringInTray : public Behaviour {
public:
    void OnStart() override;

private:
    void AddButton(const Colour& colour);
    void PickColour(const Ref<Button>& button, const Colour& colour);
    void SelectButton(const Ref<Button>& button);
    void DeSelectButton(const Ref<Button>& button);
    void AnimateButtonScaling(const Ref<Button>& button, float scale);

    Ref<ColouringInManager> colouringManager;
    std::shared_ptr<ColourSwatch> colourSwatch;
    std::shared_ptr<Template> buttonTemplate;
    float animationDuration = 0.5f;  // seconds
    float selectedScale = 3;         // the selected button grows by one part in so many
    Curve animationCurve = Curve::EaseInOut(0, 0, 1, 1);
    SceneEvent<Colour> colourPicked;

    float originalScale = 1;
    float targetScale = 1.1f;
    Ref<Button> selectedButton;

    BOOST_DESCRIBE_CLASS(ColouringInTray, (Behaviour), (), (),
                         (colouringManager, colourSwatch, buttonTemplate, animationDuration, selectedScale,
                          animationCurve, colourPicked))
};

}  // namespace Colouring

}  // namespace Varrow::Tindle

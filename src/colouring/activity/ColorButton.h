/*
 * Declares a palette button and the component that passes its colour on to a scene. The buttons
 * share one Choice, which DoSelect replaces, so the current button can be asked for without
 * knowing the palette. ColorButtonAction needs no link to a button either: its instances enter a
 * shared list, and Tell goes through that list.
 */
#pragma once

#include "colouring/activity/BounceScalerAnimator.h"
#include "colouring/painting/LxInstances.h"
#include "platform/ui/Image.h"
#include "platform/ui/PointerEvents.h"

namespace Activities::Coloring {
// Declared only, as a reference is all that is held here; the source file includes the full type
// to call IsScrolling.
class ColoringScrollRect;
}

namespace Daubery::ColoringBook {

using Activities::Coloring::BounceScalerAnimator;
using Activities::Coloring::ColoringScrollRect;

// A colour of the palette. One is chosen at a time, until the window goes.
class ColorButton : public Behaviour, public IPointerDown {
public:
    // Empty as long as no button has been selected.
    static Ref<ColorButton> CurrentColorButton() { return The<Choice>().button; }

    Listeners<const Colour&> Chosen() { return Listeners(chosen); }

    const platform::Colour& Color() const { return color; }
    void SetColor(const Colour& newColor);
    void SetDefaultSprite(std::shared_ptr<Sprite> sprite);
    // Only stores the picture, unlike SetDefaultSprite, which also redraws. It is seen at the next
    // UpdateSprite.
    void SetPickedSprite(std::shared_ptr<Sprite> sprite) { pickedSprite = std::move(sprite); }

    void Init(Ref<ColoringScrollRect> coloringScrollRect);
    void DoSelect();  // nothing while its palette still glides
    // Changes the look alone: Choice stays as it is and no listener is told.
    void SetSelectionState(bool isSelected);

    void OnWake() override;
    void OnStart() override;
    void OnPointerDown(PointerEvent&) override { DoSelect(); }

private:
    struct Choice {
        Ref<ColorButton> button;
    };

    void UpdateColor();
    void UpdateSprite();

    platform::Colour color;
    bool selectByDefault = false;
    Ref<Image> colorVisual;
    std::shared_ptr<Sprite> defaultSprite;
    std::shared_ptr<Sprite> pickedSprite;
    Ref<Image> selectedState;

    Ref<ColoringScrollRect> _coloringScrollRect;
    Ref<BounceScalerAnimator> _bounceScalerAnimator;
    Signal<const Colour&> chosen;

    BOOST_DESCRIBE_CLASS(ColorButton, (Behaviour), (DoSelect), (),
                         (color, selectByDefault, colorVisual, defaultSprite, pickedSprite, selectedState))
};

// Lets a scene hear of each colour that is chosen.
class ColorButtonAction : public Behaviour {
public:
    static void Tell(const Colour& colour);

    // Joined and left with the enabled state, so a disabled component does not hear of colours.
    void OnEnable() override { The<Smearcore::LxInstances<ColorButtonAction>>().Add(*this); }
    void OnDisable() override { The<Smearcore::LxInstances<ColorButtonAction>>().Remove(*this); }

private:
    SceneEvent<Colour> onNewColor;

    BOOST_DESCRIBE_CLASS(ColorButtonAction, (Behaviour), (), (), (onNewColor))
};

}  // namespace Daubery::ColoringBook

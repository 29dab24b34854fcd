#pragma once

#include "colouring/activity/BounceScalerAnimator.h"
#include "colouring/daubery/LxHitScreen2D.h"
#include "colouring/daubery/LxPaintDecal2D.h"
#include "platform/ui/Image.h"
#include "platform/ui/PointerEvents.h"

namespace Daubery::ColoringBook {

using Activities::Coloring::BounceScalerAnimator;
using ToolType = LX::Common::LXTool::ToolType;

// Chooses a tool, which is an object that paints as long as it is switched on.
class ToolButton : public Behaviour, public IPointerDown {
public:
    Listeners<ToolType> Selected() { return Listeners(selected); }

    // True when a stroke of its tool begins, false when it ends.
    template <class Listener>
    void AddFingerDownListener(Behaviour& owner, Listener listener) {
        if (const Ref<LxHitScreen2D> source = HitHandler()) source->OnFingerDown().Add(&owner, listener);
    }
    void SetPaintingAreaInstance(const Ref<SpriteRenderer>& paintableArea);

    void SetColor(const Colour& newColor) {
        color = newColor;
        UpdateColor();
    }

    ToolType Type() const { return colorTool ? colorTool->ToolType() : ToolType::None; }
    void DoSelect();
    void Deselect();

    void OnWake() override { _bounceScalerAnimator = Object().Find<BounceScalerAnimator>(); }
    void OnStart() override;
    void OnUpdate() override;
    void OnPointerDown(PointerEvent&) override { DoSelect(); }

private:
    struct Choice {
        Ref<ToolButton> button;
    };

    Ref<LxHitScreen2D> HitHandler() const;
    void SetShapeScaleWithAnim(bool isSelected);
    void UpdateColor();

    Colour color;
    bool selectByDefault = false;
    bool useColorButtonColor = false;  // that of the palette
    Ref<Image> colorVisual;
    Ref<LxPaintDecal2D> colorTool;
    Ref<SceneObject> toolRoot;
    Ref<SceneObject> selectedState;  // shown while it is selected

    Ref<BounceScalerAnimator> _bounceScalerAnimator;
    Signal<ToolType> selected;

    BOOST_DESCRIBE_CLASS(ToolButton, (Behaviour), (DoSelect), (),
                         (color, selectByDefault, useColorButtonColor, colorVisual, colorTool, toolRoot,
                          selectedState))
};

}  // namespace Daubery::ColoringBook

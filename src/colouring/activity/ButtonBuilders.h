#pragma once

#include "colouring/activity/ColorButton.h"
#include "colouring/activity/ToolButton.h"
#include "platform/scenes/Template.h"

// What fills a palette or a tool strip, and shapes its buttons.

namespace Daubery::ColoringBook {

// A button for each colour.
template <class ButtonType>
class ButtonBuilder : public Behaviour {
public:
    void OnStart() override;

protected:
    virtual void Shape(ButtonType&) const {}

private:
    std::shared_ptr<Template> buttonTemplate;
    std::vector<Colour> colorOptions;
    int defaultColorIndex = 0;

    BOOST_DESCRIBE_CLASS(ButtonBuilder, (Behaviour), (), (),
                         (buttonTemplate, colorOptions, defaultColorIndex))
};

class ColorButtonBuilder : public ButtonBuilder<ColorButton> {
    BOOST_DESCRIBE_CLASS(ColorButtonBuilder, (ButtonBuilder<ColorButton>), (), (), ())
};

class ToolButtonBuilder : public ButtonBuilder<ToolButton> {
    void Shape(ToolButton& button) const override {
        button.Place().SetLocalRotation(Quaternion::Flat(angle));
    }

    float angle = 0;  // degrees

    BOOST_DESCRIBE_CLASS(ToolButtonBuilder, (ButtonBuilder<ToolButton>), (), (), (angle))
};

// Lets touches through where the picture on its object is clearer than this.
class EnableAlphaTestThreshold : public Behaviour {
public:
    void SetThreshold(float alpha) {
        threshold = alpha;
        Object().Find<Image>()->SetSmallestHitAlpha(threshold);
    }
    void OnStart() override { SetThreshold(threshold); }

private:
    float threshold = 0.5f;

    BOOST_DESCRIBE_CLASS(EnableAlphaTestThreshold, (Behaviour), (SetThreshold), (), (threshold))
};

}  // namespace Daubery::ColoringBook

#pragma once

#include "colouring/activity/ColorButton.h"
#include "platform/ui/ScrollView.h"

namespace Activities::Coloring {

using Daubery::ColoringBook::ColorButton;

// The palette. A press that only stops it chooses no colour.
class ColoringScrollRect : public ScrollView {
public:
    const std::vector<Ref<ColorButton>>& ColorButtons() const { return colorButtons; }
    bool IsScrolling() const { return isScrolling; }

    void OnStart() override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;

private:
    bool IsInsideInputArea(Vector2 screenPosition) const;
    void OnValueChanged();
    Task<> WaitForRest();

    Ref<RectTransform> InputArea;  // drags begin here; none: anywhere
    std::vector<Ref<ColorButton>> colorButtons;
    bool isScrolling = false;

    BOOST_DESCRIBE_CLASS(ColoringScrollRect, (ScrollView), (), (), (InputArea, colorButtons))
};

}  // namespace Activities::Coloring

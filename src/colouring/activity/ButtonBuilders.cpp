/*
 * Copies the template once for each colour, under its own object, and colours and shapes each copy
 * before it can be selected.
 */
#include "colouring/activity/ButtonBuilders.h"

PLATFORM_REGISTER(Daubery::ColoringBook::ColorButtonBuilder)
PLATFORM_REGISTER(Daubery::ColoringBook::ToolButtonBuilder)
PLATFORM_REGISTER(Daubery::ColoringBook::EnableAlphaTestThreshold)

namespace Daubery::ColoringBook {

template <class ButtonType>
void ButtonBuilder<ButtonType>::OnStart() {
    if (!buttonTemplate) return;
    for (size_t i = 0; i < colorOptions.size(); ++i) {
        const Ref<ButtonType> button =
            The<World>().Copy(buttonTemplate->Root(), {.parent = &Object()})->template Find<ButtonType>();
        button->SetColor(colorOptions[i]);
        Shape(*button);
        // An index outside the list, such as -1, leaves all buttons unselected.
        if (int(i) == defaultColorIndex) button->DoSelect();
    }
}

}  // namespace Daubery::ColoringBook

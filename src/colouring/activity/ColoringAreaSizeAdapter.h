#pragma once

#include "platform/ui/RectTransform.h"

namespace Activities::Coloring::ColoringAreaSizeAdapter {

// The margins of a painting area between the panels of a wide screen.
struct AreaSizeData {
    Vector2 offsetMin;
    Vector2 offsetMax;
};

inline AreaSizeData GetAdaptedAreaDataForWideScreens(const RectTransform& leftRect,
                                                     const RectTransform& rightRect,
                                                     const RectTransform& topPanelRect, float widthOffset,
                                                     float bottomOffset) {
    return {{leftRect.Size().x + widthOffset, bottomOffset},
            {-(rightRect.Size().x + widthOffset), -topPanelRect.Size().y}};
}

}  // namespace Activities::Coloring::ColoringAreaSizeAdapter

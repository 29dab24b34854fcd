/*
 * Gives a laid-out rectangle's width in world units, measured along x between two opposite
 * corners.
 */
#pragma once

#include "platform/ui/RectTransform.h"

namespace Fenn::Foundation::UiRectExtensions {

inline float GetWorldWidth(const RectTransform& rectTransform) {
    const auto corners = rectTransform.WorldCorners();
    return corners[2].x - corners[0].x;
}

}  // namespace Fenn::Foundation::UiRectExtensions

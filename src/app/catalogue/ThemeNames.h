#pragma once

#include <string>

namespace Varrow::Tindle::Activities {

// What analytics call a theme, by its tag. One that they do not know keeps its tag.
std::string GetAnalyticThemeNameFromTag(const std::string& tag);

}  // namespace Varrow::Tindle::Activities

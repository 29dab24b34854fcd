#pragma once

#include "menu/analytics/ThemeName.h"

namespace Varrow::Tindle::MainMenu::Theme {

// Tells those who care which theme was chosen, and where it stands in the strip.
struct ThemeSelectedSignal {
    Activities::ThemeName SelectedTheme = {};
    int Position = 0;
};

}  // namespace Varrow::Tindle::MainMenu::Theme

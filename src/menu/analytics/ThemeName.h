/*
 * Declares the themes and their two conversions for analytics, with a description that lets code
 * list the themes by name.
 */
#pragma once

#include "backend/analytics/ThemeViewEvent.h"

namespace Varrow::Tindle::Activities {

// The themes of the content. The numbers stand in stored data.
enum class ThemeName {
    None = 0,
    BathTime = 2,
    Beach = 3,
    Engine = 6,
    Holiday = 8,
    RadOdaRezo = 4,
    RocketShip = 7,
    Gorvel = 5,
    ZuziruDiZorUri = 1,
    Train = 9,
    Rufus = 10,
};
// Boost.Describe knows just the names listed here, so a new theme has to be added twice.
BOOST_DESCRIBE_ENUM(ThemeName, None, BathTime, Beach, Engine, Holiday, RadOdaRezo, RocketShip, Gorvel,
                    ZuziruDiZorUri, Train, Rufus)

namespace ThemeNameExtension {
std::string ToEventString(ThemeName themeName);
}

namespace AnalyticEventThemeNameConverter {
Fenn::Analytic::ThemeViewEvent ConvertThemeNameToAnalyticEvent(ThemeName themeName);
}

}  // namespace Varrow::Tindle::Activities

/*
 * Turns a theme into the word that analytics events carry, in two steps: the enum value becomes a
 * ThemeViewEvent, and that becomes a string.
 */
#include "menu/analytics/ThemeName.h"

namespace Varrow::Tindle::Activities {

using Fenn::Analytic::ThemeViewEvent;

std::string ThemeNameExtension::ToEventString(ThemeName themeName) {
    // These two are caught here because the conversion below would report them as WHEELS.
    if (themeName == ThemeName::None || themeName == ThemeName::Engine) return "unknown";
    return Fenn::Analytic::ThemeViewEventExtension::Value(
        AnalyticEventThemeNameConverter::ConvertThemeNameToAnalyticEvent(themeName));
}

ThemeViewEvent AnalyticEventThemeNameConverter::ConvertThemeNameToAnalyticEvent(ThemeName themeName) {
    switch (themeName) {
        case ThemeName::BathTime:
            return ThemeViewEvent::BATH;
        case ThemeName::Beach:
            return ThemeViewEvent::BEACH;
        case ThemeName::RadOdaRezo:
            return ThemeViewEvent::FARM;
        case ThemeName::Gorvel:
            return ThemeViewEvent::VEG;
        case ThemeName::RocketShip:
            return ThemeViewEvent::ROCKETSHIP;
        case ThemeName::Holiday:
            return ThemeViewEvent::HOLIDAY;
        case ThemeName::Train:
            return ThemeViewEvent::TRAIN;
        case ThemeName::Rufus:
            return ThemeViewEvent::RUFUS;
        // ZuziruDiZorUri has no case of its own and lands here, and so does a theme added later
        // without one.
        default:
            return ThemeViewEvent::WHEELS;
    }
}

}  // namespace Varrow::Tindle::Activities

#pragma once

#include <string>

#include "platform/base/Describe.h"

namespace Fenn::Analytic {

enum class ThemeViewEvent { WHEELS, BATH, VEG, BEACH, FARM, ROCKETSHIP, HOLIDAY, TRAIN, RUFUS };
BOOST_DESCRIBE_ENUM(ThemeViewEvent, WHEELS, BATH, VEG, BEACH, FARM, ROCKETSHIP, HOLIDAY, TRAIN, RUFUS)

namespace ThemeViewEventExtension {

// What analytics calls the theme: "rocket"; "unknown" for none of them.
std::string Value(ThemeViewEvent theme);

}  // namespace ThemeViewEventExtension

}  // namespace Fenn::Analytic

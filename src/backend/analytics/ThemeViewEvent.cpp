#include "backend/analytics/ThemeViewEvent.h"

#include <boost/describe/enum_to_string.hpp>

#include "platform/base/Text.h"

namespace Fenn::Analytic::ThemeViewEventExtension {

std::string Value(ThemeViewEvent theme) {
    if (theme == ThemeViewEvent::ROCKETSHIP) return "rocket";
    return LowerCase(boost::describe::enum_to_string(theme, "unknown"));
}

}  // namespace Fenn::Analytic::ThemeViewEventExtension

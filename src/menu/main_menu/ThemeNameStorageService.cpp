#include "menu/main_menu/ThemeNameStorageService.h"

namespace Varrow::Tindle::Services {

void ThemeNameStorageService::SetCurrentActivityThemeName(const std::string& activityId) {
    const std::string theme = activityId.substr(0, activityId.find('_'));
    CurrentThemeName = theme.empty() ? activityId : LowerCase(theme);
}

}  // namespace Varrow::Tindle::Services

/*
 * Answers from the app-wide Facts on each call; the build number is a number there and becomes
 * text here.
 */
#include "app/services/AppVersionHelper.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(Fenn::AppVersionHelper::BuildCommitHashData)

namespace Fenn::AppVersionHelper {

std::string AndroidAppVersionHelper::AppVersion() const { return The<Facts>().appVersion; }
std::string AndroidAppVersionHelper::BuildNumber() const { return std::to_string(The<Facts>().buildNumber); }
std::string MockAppVersionHelper::AppVersion() const { return The<Facts>().appVersion; }

}  // namespace Fenn::AppVersionHelper

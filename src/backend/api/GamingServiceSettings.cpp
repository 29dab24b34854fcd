/*
 * Registers the settings type with the platform and chooses the extra sign-in arguments for a
 * platform.
 */
#include "backend/api/GamingServiceSettings.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(Fenn::GameService::GamingServiceSettings)

namespace Fenn::GameService {

const std::string& GamingServiceSettings::GetLoginUrlExtraArgs(std::string_view platform,
                                                               std::string_view defaultPlatform) const {
    // An unknown platform such as "Other" takes the default's arguments, and a default that is
    // itself unknown ends with Android's. The returned reference is to a member, so it lives no
    // longer than the settings.
    const bool isKnown = platform == "IPhonePlayer" || platform == "Android";
    return (isKnown ? platform : defaultPlatform) == "IPhonePlayer" ? loginUrlExtraArgsIPhonePlayer
                                                                    : loginUrlExtraArgsAndroid;
}

}  // namespace Fenn::GameService

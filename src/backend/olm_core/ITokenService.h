#pragma once

#include <string>

namespace Olm_Core::EnvCore::Token {

// What the backend knows this device by. A token that is missing is an empty text.
class ITokenService {
public:
    virtual ~ITokenService() = default;
    virtual std::string AccessToken() const = 0;       // forgotten when the app ends
    virtual std::string RefreshToken() const = 0;      // kept on this device
    virtual std::string InstallGuidToken() const = 0;  // made once for each installation
    virtual void StoreAuthTokens(const std::string& accessToken, const std::string& refreshToken) = 0;
};

}  // namespace Olm_Core::EnvCore::Token

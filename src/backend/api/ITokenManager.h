#pragma once

#include <string>
#include <vector>

#include "platform/base/Guid.h"

namespace Fenn::GamingService::Configs {
struct GameConfigModelDto;
}

namespace Fenn::GamingService {

// Who this device is to the backend.
class ITokenManager {
public:
    virtual ~ITokenManager() = default;

    virtual const std::vector<Configs::GameConfigModelDto>& GameConfigs() const = 0;
    virtual void SetGameConfigs(const std::vector<Configs::GameConfigModelDto>& configs) = 0;

    virtual Guid ClientId() const = 0;
    virtual std::string AccessToken() const = 0;   // empty before the first sign-in of this run
    virtual std::string RefreshToken() const = 0;  // empty when there is none
    virtual void StoreAuthTokens(const std::string& accessToken, const std::string& refreshToken) = 0;
    virtual int32_t AccountId() const = 0;  // 0 when there is none
};

}  // namespace Fenn::GamingService
